import { t } from '../i18n'
import { asRecord, firstText } from '../read'

/**
 * "offline": nobody answered. "signedOut": the token no longer counts. "refused": the service said no. "unknownPath":
 * it doesn't know the address, or nothing stands there. "broken": it failed, or somebody else answered.
 */
export type FailureKind = 'offline' | 'timeout' | 'signedOut' | 'refused' | 'unknownPath' | 'broken'

/** Why a call came to nothing. It is put into words where it is shown. */
export type Failure = {
  kind: FailureKind
  /** 0 when no answer came. */
  status: number
  /** The service's name for its refusal, such as "ALREADY_REVIEWED". */
  code?: string
  /** The service's own words. */
  text?: string
  /** The whole answer, for refusals that bring more than words; a text where it is no JSON. */
  data?: unknown
}

export type Result<Value = unknown> = { ok: true; value: Value } | ({ ok: false } & Failure)

const BARE_CODE = /^[A-Z][A-Z\d_]*$/
/** Servers say it by themselves, in English; nobody wrote it for a user. */
const STANDARD_PHRASE = /^(internal server error|bad gateway|service unavailable|gateway time-?out)$/i

const kindOf = (status: number, hasToken: boolean): FailureKind => {
  if (status === 401 && hasToken) return 'signedOut'
  if (status === 404 || status === 405) return 'unknownPath'
  return status >= 300 && status < 500 ? 'refused' : 'broken'
}

/** Reads a refusal: its sentence and its code may stand under either name. */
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

/** No answer came: there is no connection, or it took too long. */
export const isNetworkFailure = ({ kind }: Pick<Failure, 'kind'>): boolean => kind === 'offline' || kind === 'timeout'

/**
 * Nobody answered, or somebody in the service's place, who doesn't speak JSON: a gateway with its error page, a public
 * network with its log-in page. Then nothing was refused, and the same may succeed later.
 */
export const isUnanswered = (failure: Failure): boolean =>
  isNetworkFailure(failure) || failure.data === null || typeof failure.data === 'string'

/** A change without an answer, or one at which the service failed, may have been made all the same. */
export const mayHaveSucceeded = (failure: Failure): boolean => isUnanswered(failure) || failure.kind === 'broken'

/** What to tell the user. `refused` stands in for a refusal that the service doesn't explain. */
export function failureText({ kind, text }: Failure, refused = t('common.refused')): string {
  if (kind === 'offline') return t('common.networkError')
  if (kind === 'timeout') return t('common.timeout')
  if (kind === 'signedOut') return text ?? t('common.signedOut')
  return text ?? (kind === 'refused' ? refused : t('common.serverError'))
}
