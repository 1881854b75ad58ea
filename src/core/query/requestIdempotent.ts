import { mayHaveSucceeded, type Request, type Result } from '../api'
import { asRecord } from '../read'
import { VERIFY_TIMEOUT_MS, wait } from '../wait'
import { currentSession, requestAsUser, type UserSession } from './userSession'

type Change<Value> = Omit<Request<Value>, 'token'> & {
  /**
   * Checks whether the service has made the change although no response arrived, and returns what the response would
   * have been. Null if the change wasn't made, or was undone; undefined if unknown. `fetchAnswer` can't replace it: an
   * undone change has a stored response too, and not every service stores responses.
   */
  find?: () => Promise<Value | null | undefined>
  /** Identifies the change if its body differs at each attempt. */
  content?: unknown
}

/**
 * Within this time, equal content is a retry if `find` can't tell; later it is a new change. An equal `form` is always
 * a retry, because a new upload has a newly picked file.
 */
const SECOND_TRY_MS = 2 * 60_000

/** Changes without a response, by user, path and content. Kept at sign-out, because uploads continue after it. */
const unanswered = new Map<string, { path: string; name: string; at: number }>()

/**
 * Sends a change of the signed-in user that must neither get lost nor be made twice. Retries of the same content have
 * the same idempotency key. `session` as in `requestAsUser`.
 */
export async function requestIdempotent<Value = unknown>(
  path: string,
  { find, content, ...call }: Change<Value>,
  session = currentSession(),
): Promise<Result<Value>> {
  const change = changeKey(path, content ?? [call.method, call.body, call.form], session)
  const look = async () => {
    const found = find && (await Promise.race([find(), wait(VERIFY_TIMEOUT_MS)]))
    if (found != null) unanswered.delete(change)
    return found
  }

  const earlier = unanswered.get(change)
  const known = earlier && (await look())
  if (known != null) return { ok: true, value: known }
  const isSecondTry =
    earlier && known === undefined && (call.form !== undefined || Date.now() - earlier.at < SECOND_TRY_MS)
  const name = isSecondTry ? earlier.name : newName()
  const headers = { ...call.headers, 'Idempotency-Key': name }
  const answer = await requestAsUser(path, { ...call, headers }, session)
  // A rejected token says nothing about an earlier attempt, which may have succeeded.
  if (!answer.ok && answer.kind === 'signedOut') return answer
  if (answer.ok || !mayHaveSucceeded(answer)) {
    unanswered.delete(change)
    return answer
  }
  unanswered.set(change, { path, name, at: Date.now() })
  const found = await look()
  return found == null ? answer : { ok: true, value: found }
}

/** For changes that turn out to have been made: sending the same content again is a new change, not a retry. */
export function forgetIdempotencyKeys(path: string) {
  for (const [change, tried] of unanswered) if (tried.path === path) unanswered.delete(change)
}

/** Returns the service's stored response to the `POST` with this idempotency key, or null. Doesn't send it again. */
export async function fetchAnswer(path: string, name: string, session: UserSession): Promise<Result<unknown>> {
  const call = encodeURIComponent(`POST ${path} ${name}`)
  const readKept = (kept: unknown) => ('answer' in asRecord(kept) ? asRecord(kept) : null)
  const kept = await requestAsUser(`/api/mobile/v1/replies?call=${call}`, { read: readKept }, session)
  return kept.ok ? { ok: true, value: kept.value.answer } : kept
}

/** Like `fetchAnswer`, for a `POST` that `requestIdempotent` has sent with this `content`. */
export async function fetchLostAnswer(path: string, content: unknown, session: UserSession): Promise<Result<unknown>> {
  const change = changeKey(path, content, session)
  const tried = unanswered.get(change)
  if (!tried) return { ok: true, value: null }
  const answer = await fetchAnswer(path, tried.name, session)
  if (answer.ok) unanswered.delete(change)
  return answer
}

const changeKey = (path: string, content: unknown, session: UserSession | null) =>
  JSON.stringify([session?.userId, path, content])

const newName = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`
