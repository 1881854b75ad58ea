export { priceText } from '@/domain/listing/priceSentence'

export type ListingState = 'WAITING' | 'ACTIVE' | 'RESERVED' | 'ARCHIVED' | 'SOLD' | 'CLOSED' | 'REJECTED'
type OfferStatus = 'ACTIVE' | 'PENDING' | 'ARCHIVED' | 'SOLD' | 'CLOSED' | 'EXPIRED' | 'REJECTED' | 'OFF_MARKET'

interface Published {
  state: ListingState
  publishedAt: number | null
  expiresAt: number | null
  transactionType: 'SELL' | 'RENT'
  reservedFor: number | null
}

interface Prices {
  pricePln: number
  listPricePln: number | null
}

export const isOpen = ({ state, expiresAt }: Published, now: number) =>
  state === 'ACTIVE' && expiresAt !== null && expiresAt > now

/** Whether this buyer can still get a reserved home. If the owner's app named no buyer, all who negotiate can. */
export const isReservedFor = ({ state, reservedFor }: Published, buyerId: number) =>
  state === 'RESERVED' && (reservedFor ?? buyerId) === buyerId

export const wasPublic = ({ state, publishedAt }: Published) => state !== 'WAITING' && publishedAt !== null

/** Back on the market rather than new: its publication was announced before. */
export const isRelisted = ({ isOpeningTold }: { isOpeningTold: number }) => Boolean(isOpeningTold)

/** An insider is the owner, an administrator or the buyer for whom the home is reserved. */
export function statusOf(listing: Published, isInsider: boolean, now: number): OfferStatus {
  switch (listing.state) {
    case 'WAITING':
      return 'PENDING'
    case 'RESERVED':
      return isInsider ? 'PENDING' : 'OFF_MARKET'
    case 'ARCHIVED':
      // The app shows 'ARCHIVED' as withdrawn by the owner, but this listing may have been taken down by a moderator.
      return listing.publishedAt === null ? 'CLOSED' : 'ARCHIVED'
    case 'ACTIVE':
      return isOpen(listing, now) ? 'ACTIVE' : 'EXPIRED'
    case 'SOLD':
      // The app's texts for 'SOLD' speak of a sale, not of a home that was let.
      return listing.transactionType === 'RENT' ? 'CLOSED' : 'SOLD'
    default:
      return listing.state
  }
}

export const toPln = (price: number, currency: 'PLN' | 'EUR' | undefined, rate: number) =>
  currency === 'EUR' ? Math.round(price * rate) : price

/** Placeholder names for places without a town or district. */
const NOWHERE = ['', 'Reszta kraju', 'Ogólna', 'Inny obszar']

export const placeText = (...names: string[]) => names.filter(name => !NOWHERE.includes(name)).join(', ')

/** Returns the price before the discount: the highest since publication. Null if there is no discount. */
export function listPriceAfter({ pricePln, listPricePln }: Prices, newPricePln: number): number | null {
  const highest = Math.max(pricePln, listPricePln ?? 0)
  return newPricePln < highest ? highest : null
}

export function discountOf({ pricePln, listPricePln }: Prices) {
  const percent = listPricePln ? Math.round((1 - pricePln / listPricePln) * 100) : 0
  return percent >= 1
    ? { isDiscounted: true, priceDiscountPercent: percent, listPricePln }
    : { isDiscounted: false, priceDiscountPercent: 0, listPricePln: null }
}

/** Rounded to about 100 m, so that the exact location stays inside the circle that the app draws. */
export const roundCoordinate = (degrees: number) => Math.round(degrees * 1000) / 1000
