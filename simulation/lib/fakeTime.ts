const START = Date.parse('2026-03-10T12:00:00.000Z')

/** Requests that the service is handling. Time stands still until they are done. */
export const pendingCalls = { calls: 0 }

/** One clock for app and service. It stands still until a test moves it. */
export const installFakeTime = () =>
  jest.useFakeTimers({ now: START, doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask'] })

const LONGEST_MS = 60 * 60_000

/** Runs `work` to its end. Whenever everything waits for a timer, the clock jumps to the next one. */
export async function runToCompletion<Value>(work: Promise<Value> | Value): Promise<Value> {
  let isOver = false
  const end = () => void (isOver = true)
  Promise.resolve(work).then(end, end)
  const start = Date.now()
  await untilAllWait()
  while (!isOver) {
    if (Date.now() - start > LONGEST_MS) throw new Error("An action hasn't ended after an hour of fake time.")
    await jest.advanceTimersToNextTimerAsync()
    await untilAllWait()
  }
  return work
}

/** Moves the clock on and runs all timers that fall due. */
export async function advanceTime(ms: number): Promise<void> {
  await runToCompletion(new Promise(resolve => setTimeout(resolve, ms)))
}

async function untilAllWait() {
  for (let quietTurns = 0; quietTurns < 3; quietTurns++) {
    await new Promise(resolve => setImmediate(resolve))
    if (pendingCalls.calls > 0) quietTurns = 0
  }
}
