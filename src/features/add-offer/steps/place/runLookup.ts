import { onNewDraft } from '../../draft/onNewDraft'

let newest: Promise<unknown> = Promise.resolve()

/** Ignores the responses of pending lookups. */
export const cancelLookups = () => void (newest = Promise.resolve())
onNewDraft(cancelLookups)

/** Resolves when the latest lookup is finished. */
export const pendingLookup = () => newest

/**
 * Passes the answer to `take`, unless a newer lookup has started. A lookup that the owner didn't ask for (`isAsked`
 * false) cancels no other, and `pendingLookup` doesn't wait for it.
 */
export function runLookup<Answer, Result>(
  question: Promise<Answer>,
  take: (answer: Answer) => Result,
  isAsked = true,
): Promise<Result | undefined> {
  const mine: Promise<Result | undefined> = question.then(answer => (newest === expected ? take(answer) : undefined))
  const expected: Promise<unknown> = isAsked ? (newest = mine) : newest
  return mine
}
