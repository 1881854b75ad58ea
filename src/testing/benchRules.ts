/* eslint-disable no-console -- prints its figures */
import { dealChatBenches } from '@/data/deals/readChatAnswer.bench'
import { catalogueBenches } from '@/domain/listing/readListing.bench'
import { dealListBenches } from '@/features/deal-room/list/state/arrangeDeals.bench'
import { galleryBenches } from '@/features/map-home/gallery/listGallery.bench'
import { searchBenches } from '@/features/radar/matching/advancedSearch.bench'
import { matchBenches } from '@/features/radar/matching/match.bench'

for (const { name, run } of [
  ...catalogueBenches,
  ...matchBenches,
  ...searchBenches,
  ...galleryBenches,
  ...dealChatBenches,
  ...dealListBenches,
]) {
  const { ms, yardstick, yardstickMs } = run()
  console.log(`${name}\n  ${ms.toFixed(1)} ms (${yardstick}: ${yardstickMs.toFixed(1)} ms)`)
}
