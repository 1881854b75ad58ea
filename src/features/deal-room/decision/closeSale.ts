import { postDealroomTextMessage } from '@/data/deals'

import { archiveJustSold } from './archiveSoldListing'

type ClosedSale = { dealId: number; offerId: number | null; /** What both sides read in the chat. */ note: string }

/** What follows the owner's last word, once the service has taken it. */
export const closeSale = ({ dealId, offerId, note }: ClosedSale) =>
  Promise.all([postDealroomTextMessage(dealId, note), offerId !== null && archiveJustSold(dealId, offerId)])
