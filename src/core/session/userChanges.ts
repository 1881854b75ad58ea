let changes = 0

/** Called by the session store when a user signs in or out. */
export const recordUserChange = () => void (changes += 1)

/**
 * Call it before an `await`: the returned function then tells whether a user has signed in or out meanwhile, in any
 * browser tab. If so, drop the response.
 */
export function createUserCheck(): () => boolean {
  const before = changes
  return () => changes !== before
}
