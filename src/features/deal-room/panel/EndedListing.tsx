import House from 'lucide-react-native/icons/house'

import { useListing } from '@/data/listing'
import { describeClosing } from '@/domain/listing'
import { Banner } from '@/ui'

import { useRoom } from '../chat/dealRoom'

const POLL_MS = 30_000

/** Tells both sides that the listing was withdrawn, has expired or was rejected, so that nobody waits in vain. */
export function EndedListing() {
  const { offerId, negotiation } = useRoom()
  const { details } = useListing(offerId, { refetchInterval: POLL_MS })
  // Sales have their own messages.
  if (!details?.closedAs || negotiation.isFinalized || negotiation.isSoldToAnother) return null
  const { reason, headline, subline } = describeClosing(details.closedAs)
  return (
    <Banner tone="warning" icon={House} title={headline}>
      {/* After a mere withdrawal, both sides may go on negotiating. */}
      {reason === 'ARCHIVED' ? undefined : subline}
    </Banner>
  )
}
