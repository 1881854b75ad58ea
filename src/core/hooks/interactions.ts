/** Longer than every transition of the app. Limits the delay if an interaction is never ended. */
const MAX_WAIT_MS = 1000

const running = new Set<object>()
const waiting = new Set<() => void>()

/**
 * Reports that a transition or a drag has begun. Call the returned function when it has ended. Not for endless
 * animations: they would delay every waiting task.
 */
export function beginInteraction(): () => void {
  const interaction = {}
  running.add(interaction)
  return () => {
    if (running.delete(interaction) && running.size === 0) setTimeout(runWaiting)
  }
}

/** Runs the task once no interaction is running, after a second at the latest. Returns a function that cancels it. */
export function runAfterInteractions(task: () => void): () => void {
  const run = () => {
    cancel()
    task()
  }
  const cancel = () => {
    waiting.delete(run)
    clearTimeout(limit)
  }
  const limit = setTimeout(run, MAX_WAIT_MS)
  waiting.add(run)
  // Asynchronous, because the caller may be about to start a transition.
  setTimeout(runWaiting)
  return cancel
}

function runWaiting() {
  if (running.size === 0) for (const run of [...waiting]) run()
}
