import { catalogueBenches } from '@/data/catalogue/catalogue.bench'
import { dealChatBenches } from '@/data/deals/dealChat.bench'
import { searchBenches } from '@/domain/search/advancedSearch.bench'
import { statisticsBenches } from '@/features/admin/statistics/statistics.bench'
import { dealListBenches } from '@/features/deal-room/list/state/arrangeDeals.bench'
import { galleryBenches } from '@/features/map-home/gallery/listGallery.bench'
import { matchBenches } from '@/features/radar/matching/match.bench'
import { printBench } from '@/testing/bench'

const benches = [
  ...catalogueBenches,
  ...matchBenches,
  ...searchBenches,
  ...galleryBenches,
  ...dealChatBenches,
  ...dealListBenches,
  ...statisticsBenches,
]
benches.forEach(printBench)
