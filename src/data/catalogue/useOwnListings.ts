import { request } from '@/core/api'
import { shareRecordsById, useUserQuery } from '@/core/query'
import { readEach } from '@/core/read'
import { isListingClosed, type Listing, type OwnListing, parseOfferList, readOwnListing } from '@/domain/listing'

import { ownListingsKey } from './keys'

/** Moderators and buyers change listings while their owner looks at them. */
const NEWS_MS = 30_000

/** The signed-in user's listings in every state, also those that the catalogue leaves out. */
export const useOwnListings = ({ enabled = true } = {}) =>
  useUserQuery({
    key: ownListingsKey,
    load: ({ userId, token }, signal) =>
      request(`/api/mobile/v1/offers?includeAll=true&userId=${userId}`, { token, signal, read: readOwnListings }),
    structuralSharing: shareRecordsById<OwnListing>,
    showsListings: true,
    enabled,
    refetchInterval: NEWS_MS,
  })

const readOwnListings = (answer: unknown) => readEach(parseOfferList(answer), readOwnListing)

export const isOnMarket = (listing: Listing): boolean => !listing.isPending && !isListingClosed(listing)
