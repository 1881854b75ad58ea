/** For browsers, where the app can run in several tabs, each of which can be closed or reloaded half-way. */
export type BrowserTabs = {
  /** Runs the work under a shared lock: several can run at once, also in other tabs. */
  runShared: <Result>(name: string, work: () => Promise<Result>) => Promise<Result>
  /** Runs the work under an exclusive lock. Shared ones wait for its end. Null if any lock is held: nothing has run. */
  runExclusive: <Result>(name: string, work: () => Promise<Result>) => Promise<Result | null>
  /** Makes the browser ask before it closes or reloads the page, until the returned function is called. */
  warnBeforeUnload: () => () => void
}
