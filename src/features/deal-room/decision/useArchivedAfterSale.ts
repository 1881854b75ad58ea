import { useEffect } from 'react'

import { isFinalStatus } from '@/domain/deals'

import { type DealRoom } from '../chat/dealRoom'
import { archiveSoldListing } from './archiveSoldListing'

/** The owner's chat sees to it that what was sold leaves the market, wherever the sale was closed. */
export function useArchivedAfterSale({ dealId, offerId, deal, negotiation }: DealRoom, isLoaded: boolean) {
  // Words may sound like the end of a sale. Only the service's own state takes a listing off the market.
  const isSold = isLoaded && deal !== undefined && deal.isOwner && isFinalStatus(deal.status)
  const soldAt = negotiation.finalizedAt ?? deal?.updatedAt ?? 0
  useEffect(() => {
    if (isSold && offerId !== null) void archiveSoldListing({ dealId, offerId, soldAt })
  }, [isSold, dealId, offerId, soldAt])
}
