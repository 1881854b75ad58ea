import { type Db } from '../lib/database'
import { HOUR, warsawDay } from '../lib/time'
import { priceText } from '../listings/rules'
import { sampleFloorPlan } from '../pictures/samplePictures'
import { SeededRandom } from '../seed/generators/seededRandom'
import { type OutsideListing, inventListing } from './outsideListing'

export type FeedListing = OutsideListing & {
  keiId: string
  sourceLabel: string
  /** Whether the last picture is the floor plan. */
  endsWithPlan: boolean
}

const SOURCES = ['OtoDom', 'OLX', 'Nieruchomości-Online']
const HOURS_BETWEEN = 5

/** The sample feed, newest first. */
export const feed: readonly FeedListing[] = inventFeed()

function inventFeed(): FeedListing[] {
  const dice = new SeededRandom('feed')
  const kinds = dice.deck({ 'FLAT sale': 60, 'FLAT rent': 30, 'HOUSE sale': 18, 'HOUSE rent': 12 })
  return kinds.map((kind, index) => {
    const isFlat = kind.startsWith('FLAT')
    const listing = inventListing(dice, 'Warszawa', isFlat ? 'FLAT' : 'HOUSE', kind.endsWith('rent'))
    const endsWithPlan = dice.chance(0.5)
    return {
      ...listing,
      images: endsWithPlan ? [...listing.images, sampleFloorPlan(dice)] : listing.images,
      keiId: `KEI-${4120 - index}`,
      sourceLabel: dice.pick(SOURCES),
      endsWithPlan,
    }
  })
}

export const portalUrlOf = ({ keiId }: FeedListing, origin: string) => `${origin}/centrala?zrodlo=${keiId}`

export const findByPortalUrl = (portalUrl: string, origin: string) =>
  feed.find(listing => portalUrlOf(listing, origin) === portalUrl)

/** Id of the listing imported from this entry, null if none. */
export const findImportedListing = (db: Db, { keiId }: FeedListing): number | null =>
  db.one<{ listingId: number }>('SELECT listingId FROM feedImports WHERE keiId = ?', keiId)?.listingId ?? null

export function toFeedEntry(db: Db, listing: FeedListing, origin: string, now: number) {
  const existingOfferId = findImportedListing(db, listing)
  const isRent = listing.transactionType === 'RENT'
  return {
    keiId: listing.keiId,
    portalUrl: portalUrlOf(listing, origin),
    address: addressOf(listing),
    date: warsawDay(now - feed.indexOf(listing) * HOURS_BETWEEN * HOUR)
      .split('-')
      .reverse()
      .join('.'),
    transactionLabel: isRent ? 'Wynajem' : 'Sprzedaż',
    sourceLabel: listing.sourceLabel,
    price: `${priceText(listing.price, listing.priceCurrency)}${isRent ? ' / mies.' : ''}`,
    area: listing.area,
    alreadyImported: existingOfferId !== null,
    existingOfferId,
  }
}

export const addressOf = ({ street, district, city }: FeedListing) => [street, district, city].join(', ')
