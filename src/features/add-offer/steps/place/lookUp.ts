import { onNewDraft } from '../../draft/onNewDraft'

let newest: Promise<unknown> = Promise.resolve()

/** Answers that are still to come are dropped. */
export const dropLookUps = () => void (newest = Promise.resolve())
onNewDraft(dropLookUps)

/** Resolves when the newest answer has been taken. */
export const newestLookUp = () => newest

/**
 * Hands the answer to `take`, unless something newer has begun by then. A question that the owner hasn't asked (`isAsked`
 * false) drops no other, and nobody waits for it.
 */
export function lookUp<Answer, Result>(
  question: Promise<Answer>,
  take: (answer: Answer) => Result,
  isAsked = true,
): Promise<Result | undefined> {
  const mine: Promise<Result | undefined> = question.then(answer => (newest === expected ? take(answer) : undefined))
  const expected: Promise<unknown> = isAsked ? (newest = mine) : newest
  return mine
}
