import { navigationRef } from '@/core/navigation'
import { asRecord, readId } from '@/core/read'
import { createPageCheck } from '@/core/pageCheck'

/**
 * For a question about an auction: whether the user still looks at the same page, and that at the same auction. A push
 * may have turned it to another one. The button that asked may be gone all the same: the bids of others move the rows of
 * a list, and at the end of the auction the service has to say that it is too late.
 */
export function createAuctionCheck(): () => boolean {
  const isSamePage = createPageCheck()
  const shown = () => navigationRef.isReady() && readId(asRecord(navigationRef.getCurrentRoute()?.params).eventId)
  const before = shown()
  return () => isSamePage() && shown() === before
}
