import { type MapListing } from '@/domain/listing'
import { getPublicMapPresentation, type PublicMapPresentation } from '@/domain/publicPosition'

/** The position on the map. A hidden address is somewhere in a circle, also for its owner. */
export const publicPositionOf = ({ id, spot, isExactLocation }: MapListing): PublicMapPresentation =>
  getPublicMapPresentation({
    lat: spot.lat,
    lng: spot.lng,
    offerId: id,
    isExactLocation,
    viewerIsOwner: false,
  })
