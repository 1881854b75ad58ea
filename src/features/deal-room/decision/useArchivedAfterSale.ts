import { useEffect } from 'react'

import { isFinalStatus } from '@/domain/deals'

import { type DealRoom } from '../chat/dealRoom'
import { archiveSoldListing } from './archiveSoldListing'

/** Archives a sold listing from the owner's chat, wherever the sale was closed. */
export function useArchivedAfterSale({ dealId, offerId, deal, negotiation }: DealRoom, isLoaded: boolean) {
  // Only the deal's status counts, because messages may merely sound like a closed sale.
  const isSold = isLoaded && deal?.isOwner === true && isFinalStatus(deal.status) && !deal.isListedAgain
  const soldAt = negotiation.finalizedAt ?? deal?.updatedAt ?? 0
  useEffect(() => {
    if (isSold && offerId !== null) void archiveSoldListing({ dealId, offerId, soldAt })
  }, [isSold, dealId, offerId, soldAt])
}
