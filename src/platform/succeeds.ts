/** Resolves to true if the work succeeds, and to false if it fails. */
export const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  )
