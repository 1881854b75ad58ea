import { type UserSession } from '@/core/query'
import { postDealroomTextMessage } from '@/data/deals'

import { archiveJustSold } from './archiveSoldListing'

type ClosedSale = {
  dealId: number
  offerId: number | null
  /** Message to both sides in the chat. */
  note: string
  owner: UserSession | null
}

/** Posts the note and archives the listing, once the service has accepted the owner's final decision. */
export const closeSale = ({ dealId, offerId, note, owner }: ClosedSale) =>
  Promise.all([
    postDealroomTextMessage(dealId, note, owner),
    offerId !== null && archiveJustSold(dealId, offerId, owner),
  ])
