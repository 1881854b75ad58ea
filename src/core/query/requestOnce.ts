import { mayBeDone, type Request, type Result } from '../api'
import { LOOK_MS, wait } from '../wait'
import { currentSession, requestAsUser } from './userSession'

type Change<Value> = Omit<Request<Value>, 'token'> & {
  /**
   * Looks whether the service has done it although no answer came, and gives what the answer would have. Null: it isn't
   * so, or no longer. Undefined: nobody can tell.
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
export async function requestOnce<Value = unknown>(
  path: string,
  { find, content, ...call }: Change<Value>,
  session = currentSession(),
): Promise<Result<Value>> {
  const change = JSON.stringify([session?.userId, call.method, path, content ?? [call.body, call.form]])
  const look = async () => {
    const found = find && (await Promise.race([find(), wait(LOOK_MS)]))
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
  if (answer.ok || !mayBeDone(answer)) {
    unanswered.delete(change)
    return answer
  }
  unanswered.set(change, { path, name, at: Date.now() })
  const found = await look()
  return found == null ? answer : { ok: true, value: found }
}

/** What was sent there has been undone since: the same content is something new. */
export function forgetTries(path: string) {
  for (const [change, tried] of unanswered) if (tried.path === path) unanswered.delete(change)
}

const newName = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`
