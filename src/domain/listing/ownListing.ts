import { isRecord, readTime } from '@/core/read'

import { resolveMediaUrl } from '../mediaUrl'
import { formatOfferLocationLine } from '../places'
import { type Listing } from './listing'
import { offerViews, readPhotoList } from './offer'
import { PUBLICATION_MS } from './publication'
import { readListing } from './readListing'
import { type ListingStatusGroup, listingStatusGroup } from './statusGroup'

/** A listing as its owner's lists know it. */
export type OwnListing = Listing & {
  /** Null for a status that nobody knows. */
  statusGroup: ListingStatusGroup | null
  views: number
  /** With the street as far as it is public. */
  locationLine: string
  /** In milliseconds; 0 where nothing tells when its time on the market ends. */
  runsUntil: number
}

const DAY_MS = 24 * 60 * 60 * 1000

export function readOwnListing(json: unknown): OwnListing | null {
  const listing = readListing(json)
  if (!listing || !isRecord(json)) return null
  const createdAt = readTime(json.createdAt)
  return {
    ...listing,
    cover: listing.cover ?? resolveMediaUrl(readPhotoList(json.images)?.[0]),
    statusGroup: listingStatusGroup(json.status),
    views: offerViews(json),
    locationLine: formatOfferLocationLine(json),
    runsUntil: readTime(json.expiresAt) || (createdAt && createdAt + PUBLICATION_MS),
  }
}

/** One that has ended has none left, whatever its date says. */
export const daysLeftOf = ({ statusGroup, runsUntil }: OwnListing, now = Date.now()): number =>
  statusGroup === 'ARCHIVED' ? 0 : Math.max(0, Math.ceil((runsUntil - now) / DAY_MS))
