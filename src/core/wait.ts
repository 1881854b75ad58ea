export const wait = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms))

/** For a look whether something was done that got no answer. Nobody waits for long again who has just waited in vain. */
export const VERIFY_TIMEOUT_MS = 8000

/** What a device says about places may come late, never or as a failure: then it's null, as for what it doesn't know. */
export const withTimeoutOrNull = <Value>(answer: Promise<Value>, ms = 8000): Promise<Value | null> =>
  Promise.race([answer.catch(() => null), wait(ms).then(() => null)])
