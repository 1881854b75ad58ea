import { configureGlobal } from 'fast-check'

const times = process.env.RUNS

// The usual run goes the same ways each time, so that a failure comes from what was changed. Longer ones find new ways.
if (!times) configureGlobal({ seed: 2027 })

/** How often a test goes its random ways: `RUNS=50 npm run test:simulation` goes fifty times as many as usual. */
export const scaledRuns = (count: number) => Math.ceil(count * (Number(times) || 1))
