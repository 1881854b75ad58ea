const START = Date.parse('2026-03-10T12:00:00.000Z')

/** How many calls the service is at work on: until they are done no time passes. */
export const pendingCalls = { calls: 0 }

/** App and service share one clock, which stands still but for `during` and `pass`. */
export const installFakeTime = () =>
  jest.useFakeTimers({ now: START, doNotFake: ['nextTick', 'setImmediate', 'clearImmediate', 'queueMicrotask'] })

const LONGEST_MS = 60 * 60_000

/** Carries the work to its end. Whenever all wait for the clock, it goes on to the next thing that is due. */
export async function runToCompletion<Value>(work: Promise<Value> | Value): Promise<Value> {
  let isOver = false
  const end = () => void (isOver = true)
  Promise.resolve(work).then(end, end)
  const start = Date.now()
  await untilAllWait()
  while (!isOver) {
    if (Date.now() - start > LONGEST_MS) throw new Error('This work never ends.')
    await jest.advanceTimersToNextTimerAsync()
    await untilAllWait()
  }
  return work
}

/** Leads the clock on, and lets everybody do what falls due by then. */
export async function advanceTime(ms: number): Promise<void> {
  await runToCompletion(new Promise(resolve => setTimeout(resolve, ms)))
}

async function untilAllWait() {
  for (let quietTurns = 0; quietTurns < 3; quietTurns++) {
    await new Promise(resolve => setImmediate(resolve))
    if (pendingCalls.calls > 0) quietTurns = 0
  }
}
