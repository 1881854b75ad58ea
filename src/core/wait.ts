export const wait = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms))

/** For checking whether a call without a response has succeeded. Short, as the user has already waited for it. */
export const VERIFY_TIMEOUT_MS = 8000

/** Null if the promise rejects or takes too long: location services of a device may never answer. */
export const withTimeoutOrNull = <Value>(answer: Promise<Value>, ms = 8000): Promise<Value | null> =>
  Promise.race([answer.catch(() => null), wait(ms).then(() => null)])
