/** What only browsers have: several windows at a time, each of which can be closed or reloaded half-way. */
export type BrowserTabs = {
  /** Runs a work of which there may be several at once, here and in other windows. */
  runShared: <Result>(name: string, work: () => Promise<Result>) => Promise<Result>
  /** Runs one that none of those may be beside, and keeps new ones waiting. Null while there is any: nothing was done. */
  runExclusive: <Result>(name: string, work: () => Promise<Result>) => Promise<Result | null>
  /** From now on the browser asks before it closes or reloads the page. Gives the way to stop. */
  warnBeforeUnload: () => () => void
}
