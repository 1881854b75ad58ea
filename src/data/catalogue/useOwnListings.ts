import { request } from '@/core/api'
import { keepRecordsById, useUserQuery } from '@/core/query'
import { isListingClosed, type Listing, readListingList } from '@/domain/listing'

import { ownListingsKey } from './keys'

/** The signed-in user's listings in every state, also those that the catalogue leaves out. */
export const useOwnListings = ({ enabled = true } = {}) =>
  useUserQuery({
    key: ownListingsKey,
    load: ({ userId, token }, signal) =>
      request(`/api/mobile/v1/offers?includeAll=true&userId=${userId}`, { token, signal, read: readListingList }),
    keepEqual: keepRecordsById<Listing>,
    showsListings: true,
    enabled,
  })

/** What stands on the market: neither ended nor waiting for it. */
export const isOnMarket = (listing: Listing): boolean => !listing.isPending && !isListingClosed(listing)
