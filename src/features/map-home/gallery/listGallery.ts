import { type MapListing } from '@/domain/listing'
import { kmBetween, makeSpot } from '@/domain/places'
import { plnPriceOf } from '@/domain/money'
import { type MapPoint } from '@/platform/map'

import { sortListings } from '../state/sortListings'
import { type GalleryChoice, type GallerySort } from './galleryChoice'

/** The listings of all pages of the gallery. */
export function listGallery(
  listings: readonly MapListing[],
  { transaction, country, property, sort }: GalleryChoice,
  eurPlnRate: number,
  position: MapPoint | null,
): readonly MapListing[] {
  const shown = listings.filter(
    listing =>
      (transaction === 'ALL' || listing.transactionType === transaction) &&
      (property === 'ALL' || listing.propertyType === property) &&
      (country === 'ALL' || isIn(country, listing)),
  )
  return sortListings(shown, orderOf(sort, eurPlnRate, position))
}

/** A listing without a country is neither in Poland nor abroad. */
const isIn = (country: 'PL' | 'ABROAD', { countryIso }: MapListing) =>
  country === 'PL' ? countryIso === 'PL' : countryIso !== 'PL' && countryIso !== ''

/** Returns the sort key of a listing. The smallest one comes first. */
function orderOf(sort: GallerySort, eurPlnRate: number, position: MapPoint | null): (listing: MapListing) => number {
  const here = position && makeSpot(position.latitude, position.longitude)
  const orders: Record<GallerySort, (listing: MapListing) => number> = {
    NEAREST: ({ spot }) => (here ? kmBetween(here, spot) : 0),
    NEWEST: ({ publishedAt }) => -publishedAt,
    PRICE_ASC: ({ price }) => plnPriceOf(price, eurPlnRate),
    PRICE_DESC: ({ price }) => -plnPriceOf(price, eurPlnRate),
    AREA_DESC: ({ area }) => -area,
  }
  return orders[sort]
}
