import { configureGlobal } from 'fast-check'

const times = process.env.RUNS

// The usual run repeats the same random cases, so that a new failure comes from a change in the code. Longer runs try
// new ones.
if (!times) configureGlobal({ seed: 2027 })

/** Number of random cases that a test tries. `RUNS=50 npm run test:simulation` tries fifty times as many as usual. */
export const scaledRuns = (count: number) => Math.ceil(count * (Number(times) || 1))
