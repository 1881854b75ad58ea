/** A benchmark, with a similar task on the same machine as its yardstick. */
export type Bench = { name: string; run: () => { ms: number; yardstick: string; yardstickMs: number } }

const ROUNDS = 7

/** Returns the shortest time in ms. Other rounds were disturbed, or ran before JIT compilation. */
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
