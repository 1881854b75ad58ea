let changes = 0

/** For the session store: somebody has come or left. */
export const recordUserChange = () => void (changes += 1)

/**
 * For an answer that counts only for whoever was there when it was asked for: call it before the wait, and it tells
 * afterwards whether somebody has come or left meanwhile, in whichever window.
 */
export function createUserCheck(): () => boolean {
  const before = changes
  return () => changes !== before
}
