/** Longer than every transition of the app; whoever forgets to end an interaction holds nobody up for longer. */
const MAX_WAIT_MS = 1000

const running = new Set<object>()
const waiting = new Set<() => void>()

/**
 * Tells that a transition or a drag has begun; call the answer when it has ended.
 * Endless animations must not be announced: nobody waits for a pulse that never stops.
 */
export function beginInteraction(): () => void {
  const interaction = {}
  running.add(interaction)
  return () => {
    if (running.delete(interaction) && running.size === 0) setTimeout(runWaiting)
  }
}

/** Runs the task once no interaction is under way, at the latest after a second. The answer calls it off. */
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
  // Not at once: what runs now may be about to start a transition.
  setTimeout(runWaiting)
  return cancel
}

function runWaiting() {
  if (running.size === 0) for (const run of [...waiting]) run()
}
