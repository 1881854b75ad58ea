import { callFirstKnown, type Candidate, isUnknownPath, tokenHeaders } from '../api'
import { firstText } from '../read'
import { type Session } from './heldUser'
import { type AccountActionResult } from './types'

type Texts = {
  /** For a refusal that the service doesn't explain. */
  refused: (status: number) => string
  /** For a service that knows none of the paths. */
  noEndpoint?: string
}

type Submitted = { result: AccountActionResult; status?: number; data?: unknown }

export const NO_SESSION = 'Brak aktywnej sesji.'

export const refuse = (error: string): AccountActionResult => ({ ok: false, error })

/** Sends a change of the account and puts the outcome in words. */
export async function submit(
  { token }: Session,
  candidates: readonly [Candidate, ...Candidate[]],
  { refused, noEndpoint }: Texts,
): Promise<Submitted> {
  const answer = await callFirstKnown(candidates, { headers: tokenHeaders(token) }).catch(() => null)
  if (!answer) return { result: refuse('Brak połączenia z serwerem. Spróbuj ponownie.') }
  const { response, data } = answer
  if (response.ok) return { result: { ok: true }, data }
  if (noEndpoint && isUnknownPath(answer)) return { result: refuse(noEndpoint) }
  const { status } = response
  return { result: refuse(firstText(data, 'error', 'message') ?? refused(status)), status }
}
