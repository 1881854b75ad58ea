import { isOnMap, readListings } from '@/domain/listing'
import { type Bench, bestOfRounds } from '@/testing/bench'
import { makeSampleOffer } from '@/testing/fixtures'

import { WHOLE_GALLERY } from './galleryChoice'
import { listGallery } from './listGallery'

export const galleryBenches: Bench[] = [
  {
    name: 'sort the gallery of 10,000 listings anew',
    run: () => {
      const offers = Array.from({ length: 10_000 }, (_, index) => makeSampleOffer(index + 1))
      const listings = readListings(offers).filter(isOnMap)
      const position = { latitude: 52.2, longitude: 21 }
      const choice = { ...WHOLE_GALLERY, sort: 'NEAREST' as const }
      return {
        ms: bestOfRounds(() => listGallery(listings, choice, 4.3, position)),
        yardstick: 'one frame',
        yardstickMs: 16,
      }
    },
  },
]
