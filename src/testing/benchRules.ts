/* eslint-disable no-console -- prints its figures */
import { catalogueBenches } from '@/domain/listing/readListing.bench'
import { matchBenches } from '@/features/radar/match.bench'

for (const { name, run } of [...catalogueBenches, ...matchBenches]) {
  const { ms, yardstick, yardstickMs } = run()
  console.log(`${name}\n  ${ms.toFixed(1)} ms (${yardstick}: ${yardstickMs.toFixed(1)} ms)`)
}
