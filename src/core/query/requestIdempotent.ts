import { mayHaveSucceeded, type Request, type Result } from '../api'
import { asRecord } from '../read'
import { VERIFY_TIMEOUT_MS, wait } from '../wait'
import { currentSession, requestAsUser, type UserSession } from './userSession'

type Change<Value> = Omit<Request<Value>, 'token'> & {
  /**
   * Looks whether the service has done it although no answer came, and gives what the answer would have. Null: it isn't
   * so, or no longer. Undefined: nobody can tell. `fetchAnswer` can't replace it: a change that was undone since has an
   * answer, too, and not every service keeps answers.
   */
  find?: () => Promise<Value | null | undefined>
  /** What it says, where the body differs at each try. */
  content?: unknown
}

/**
 * For so long the same content is another try where nobody can tell; later it is another wish. A file is picked anew for
 * that, and the same one is always another try.
 */
const SECOND_TRY_MS = 2 * 60_000

/** Changes without an answer, by whose they are and their content. Work goes on when somebody else signs in. */
const unanswered = new Map<string, { path: string; name: string; at: number }>()

/**
 * A change by the signed-in user that must neither get lost nor be made twice. The service knows it by its name, however
 * often a bad connection brings it, and another try of the same content has the same name. A `session` as in
 * `requestAsUser`.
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
  // An ended session refuses the call unread: an earlier try may have been done.
  if (!answer.ok && answer.kind === 'signedOut') return answer
  if (answer.ok || !mayHaveSucceeded(answer)) {
    unanswered.delete(change)
    return answer
  }
  unanswered.set(change, { path, name, at: Date.now() })
  const found = await look()
  return found == null ? answer : { ok: true, value: found }
}

/** What was sent there has been undone since: the same content is something new. */
export function forgetIdempotencyKeys(path: string) {
  for (const [change, tried] of unanswered) if (tried.path === path) unanswered.delete(change)
}

/** The service's answer to the `POST` with this name, without sending it again. Null if the service hasn't done it. */
export async function fetchAnswer(path: string, name: string, session: UserSession): Promise<Result<unknown>> {
  const call = encodeURIComponent(`POST ${path} ${name}`)
  const readKept = (kept: unknown) => ('answer' in asRecord(kept) ? asRecord(kept) : null)
  const kept = await requestAsUser(`/api/mobile/v1/replies?call=${call}`, { read: readKept }, session)
  return kept.ok ? { ok: true, value: kept.value.answer } : kept
}

/** The same for a `POST` of `requestIdempotent` with this `content`. */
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
