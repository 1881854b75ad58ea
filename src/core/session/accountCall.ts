import { type Address, type Failure, isLost, request, type Result } from '../api'
import { t, type TextKey, type TextParams } from '../i18n'
import { type Session } from './heldUser'
import { olderTokenHeaders } from './token'
import { type AccountActionResult } from './types'

type Refused = Extract<AccountActionResult, { ok: false }>

export const refuse = (reason: TextKey, params?: TextParams): Refused => ({ ok: false, error: t(reason, params) })

/** Asks the service for a change of the account. */
export const askForChange = ({ token }: Session, addresses: readonly Address[]): Promise<Result> =>
  request(addresses, { token, headers: olderTokenHeaders(token) })

/**
 * A failed change in words: the service's own go first. `refused` may name the status; `unknownPath` is for a service
 * that has no such operation.
 */
export function explain({ kind, status, text }: Failure, refused: TextKey, unknownPath?: TextKey): Refused {
  if (isLost({ kind })) return refuse('account.offline')
  if (kind === 'unknownPath' && unknownPath) return refuse(unknownPath)
  return text ? { ok: false, error: text } : refuse(refused, { status })
}
