import { isRecord, readTime } from '@/core/read'

import { resolveMediaUrl } from '../mediaUrl'
import { formatOfferLocationLine } from '../places'
import { type Listing } from './listing'
import { offerViews, readPhotoList } from './offer'
import { PUBLICATION_MS } from './publication'
import { readListing } from './readListing'
import { type ListingStatusGroup, listingStatusGroup } from './statusGroup'

/** A listing in its owner's lists. */
export type OwnListing = Listing & {
  /** Null for an unknown status. */
  statusGroup: ListingStatusGroup | null
  views: number
  /** With the public part of the street. */
  locationLine: string
  /** End of the publication in ms; 0 if unknown. */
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

/** 0 for an ended listing, whatever its date. */
export const daysLeftOf = ({ statusGroup, runsUntil }: OwnListing, now = Date.now()): number =>
  statusGroup === 'ARCHIVED' ? 0 : Math.max(0, Math.ceil((runsUntil - now) / DAY_MS))
