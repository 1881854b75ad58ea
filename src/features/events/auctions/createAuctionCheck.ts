import { navigationRef } from '@/core/navigation'
import { createPageCheck } from '@/core/pageCheck'
import { asRecord, readId } from '@/core/read'

/**
 * For dialogs about an auction. The check tells whether the user is still on the same page, and that page still shows
 * the same auction: a push notification may have opened another one. The pressed button may be gone, because bids move
 * the rows of a list, and after the end the service has to answer that the bid is too late.
 */
export function createAuctionCheck(): () => boolean {
  const isSamePage = createPageCheck()
  const shown = () => navigationRef.isReady() && readId(asRecord(navigationRef.getCurrentRoute()?.params).eventId)
  const before = shown()
  return () => isSamePage() && shown() === before
}
