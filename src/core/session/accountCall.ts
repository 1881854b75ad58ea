import { type Endpoint, type Failure, isNetworkFailure, mayHaveSucceeded, request, type Result } from '../api'
import { t, type TextKey, type TextParams } from '../i18n'
import { normalizeUser, type User } from '../user'
import { VERIFY_TIMEOUT_MS } from '../wait'
import { fetchUserRecord, type Session } from './currentUser'
import { legacyTokenHeaders } from './token'
import { type AccountActionResult } from './types'

type Refused = Extract<AccountActionResult, { ok: false }>

export const refuse = (reason: TextKey, params?: TextParams): Refused => ({ ok: false, error: t(reason, params) })

/** Sends a change of the account. If its outcome is unknown, `isDone` looks for the change in the user's record. */
export async function requestAccountChange(
  { token }: Session,
  addresses: readonly Endpoint[],
  isDone?: (user: User) => boolean,
): Promise<Result> {
  const answer = await request(addresses, { token, headers: legacyTokenHeaders(token) })
  if (answer.ok || !isDone || !mayHaveSucceeded(answer)) return answer
  const record = await fetchUserRecord(token, VERIFY_TIMEOUT_MS)
  const user = normalizeUser(record)
  return user && isDone(user) ? { ok: true, value: { user: record } } : answer
}

/**
 * Returns the message for a failed change: the service's own one, else `refused`, which may contain the status.
 * `unknownPath` is for services without this operation.
 */
export function describeFailure({ kind, status, text }: Failure, refused: TextKey, unknownPath?: TextKey): Refused {
  if (isNetworkFailure({ kind })) return refuse('account.offline')
  if (kind === 'unknownPath' && unknownPath) return refuse(unknownPath)
  return text ? { ok: false, error: text } : refuse(refused, { status })
}
