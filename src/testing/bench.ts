/** A figure that the app holds itself to, beside something that it can be compared with on the same machine. */
export type Bench = { name: string; run: () => { ms: number; yardstick: string; yardstickMs: number } }

const ROUNDS = 7

/** The best of a few rounds: the others were disturbed, or not yet compiled. */
export function bestOfRounds(work: (round: number) => unknown): number {
  const rounds = Array.from({ length: ROUNDS }, (_, round) => {
    const start = performance.now()
    work(round)
    return performance.now() - start
  })
  return Math.min(...rounds)
}

export function printBench({ name, run }: Bench) {
  const { ms, yardstick, yardstickMs } = run()
  process.stdout.write(`${name}\n  ${ms.toFixed(1)} ms (${yardstick}: ${yardstickMs.toFixed(1)} ms)\n`)
}
