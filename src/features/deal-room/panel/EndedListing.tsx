import House from 'lucide-react-native/icons/house'

import { useListing } from '@/data/listing'
import { describeClosing } from '@/domain/listing'
import { Banner } from '@/ui'

import { useRoom } from '../chat/dealRoom'

const POLL_MS = 30_000

/** Withdrawn, run out or rejected: nobody is to wait for an answer without knowing it. */
export function EndedListing() {
  const { offerId, negotiation } = useRoom()
  const { details } = useListing(offerId, { refetchInterval: POLL_MS })
  // A sale tells more about itself.
  if (!details?.closedAs || negotiation.isFinalized || negotiation.isSoldToAnother) return null
  const { reason, headline, subline } = describeClosing(details.closedAs)
  return (
    <Banner tone="warning" icon={House} title={headline}>
      {/* On a listing that is only withdrawn both sides may go on talking. */}
      {reason === 'ARCHIVED' ? undefined : subline}
    </Banner>
  )
}
