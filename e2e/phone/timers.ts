type Work = (...args: unknown[]) => void

/** Phones pause an app's timers in the background. Those that fell due run when the app returns. */
export function makeTimers() {
  let isAway = false
  let due: (() => void)[] = []

  const whenOpen =
    (work: Work): Work =>
    (...args) => {
      if (isAway) due.push(() => work(...args))
      else work(...args)
    }

  return {
    globals: {
      setTimeout: (work: Work, ms?: number, ...args: unknown[]) => setTimeout(whenOpen(work), ms, ...args),
      clearTimeout,
      setInterval: (work: Work, ms?: number, ...args: unknown[]) => setInterval(whenOpen(work), ms, ...args),
      clearInterval,
      requestAnimationFrame: (draw: Work) => setTimeout(() => whenOpen(draw)(performance.now()), 16),
      cancelAnimationFrame: clearTimeout,
    },
    stop: () => void (isAway = true),
    goOn: () => {
      isAway = false
      const works = due
      due = []
      works.forEach(work => work())
    },
  }
}
