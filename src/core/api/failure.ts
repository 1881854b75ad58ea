import { t } from '../i18n'
import { asRecord, firstText } from '../read'

/**
 * "offline": no response. "signedOut": the token is no longer valid. "refused": the service rejected the call.
 * "unknownPath": status 404 or 405, for an unknown endpoint or record. "broken": a server error, or a response from
 * another server.
 */
export type FailureKind = 'offline' | 'timeout' | 'signedOut' | 'refused' | 'unknownPath' | 'broken'

/** Why a call failed. `failureText` turns it into a message for the user. */
export type Failure = {
  kind: FailureKind
  /** 0 if no response arrived. */
  status: number
  /** The service's error code, such as "ALREADY_REVIEWED". */
  code?: string
  /** The service's own message. */
  text?: string
  /** The whole response body, for refusals with more than a message; a string if it isn't JSON. */
  data?: unknown
}

export type Result<Value = unknown> = { ok: true; value: Value } | ({ ok: false } & Failure)

const BARE_CODE = /^[A-Z][A-Z\d_]*$/
/** Default messages of web servers: not written for users. */
const STANDARD_PHRASE = /^(internal server error|bad gateway|service unavailable|gateway time-?out)$/i

const kindOf = (status: number, hasToken: boolean): FailureKind => {
  if (status === 401 && hasToken) return 'signedOut'
  if (status === 404 || status === 405) return 'unknownPath'
  return status >= 300 && status < 500 ? 'refused' : 'broken'
}

/** Parses a refusal. Services use different field names for message and code. */
export function readRefusal(status: number, data: unknown, hasToken: boolean): Failure {
  const { user_message, error, message, detail, code, error_code, errorCode } = asRecord(data)
  const texts = [user_message, error, message, detail]
    .map(text => firstText({ text }, 'text'))
    .filter(text => text !== undefined)
  const codes = [error_code, errorCode, code, ...texts.filter(text => BARE_CODE.test(text))]
  return {
    kind: status < 300 ? 'refused' : kindOf(status, hasToken),
    status,
    code: codes.find(name => typeof name === 'string'),
    text: texts.find(text => !BARE_CODE.test(text) && !STANDARD_PHRASE.test(text)),
    data,
  }
}

/** No response: the device is offline, or the call timed out. */
export const isNetworkFailure = ({ kind }: Pick<Failure, 'kind'>): boolean => kind === 'offline' || kind === 'timeout'

/**
 * No response, or one that isn't JSON, such as a gateway's error page or a captive portal. The service has refused
 * nothing, so a retry may succeed.
 */
export const isUnanswered = (failure: Failure): boolean =>
  isNetworkFailure(failure) || failure.data === null || typeof failure.data === 'string'

/** Whether a failed change may have been made: the response got lost, or the service failed half-way. */
export const mayHaveSucceeded = (failure: Failure): boolean => isUnanswered(failure) || failure.kind === 'broken'

/** The message for the user. `refused` is used if the service gives no reason for a refusal. */
export function failureText({ kind, text }: Failure, refused = t('common.refused')): string {
  if (kind === 'offline') return t('common.networkError')
  if (kind === 'timeout') return t('common.timeout')
  if (kind === 'signedOut') return text ?? t('common.signedOut')
  return text ?? (kind === 'refused' ? refused : t('common.serverError'))
}
