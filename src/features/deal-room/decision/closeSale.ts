import { type UserSession } from '@/core/query'
import { postDealroomTextMessage } from '@/data/deals'

import { archiveJustSold } from './archiveSoldListing'

type ClosedSale = {
  dealId: number
  offerId: number | null
  /** What both sides read in the chat. */
  note: string
  owner: UserSession | null
}

/** What follows the owner's last word, once the service has taken it. */
export const closeSale = ({ dealId, offerId, note, owner }: ClosedSale) =>
  Promise.all([
    postDealroomTextMessage(dealId, note, owner),
    offerId !== null && archiveJustSold(dealId, offerId, owner),
  ])
