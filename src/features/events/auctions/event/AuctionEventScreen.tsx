import Gavel from 'lucide-react-native/icons/gavel'

import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { useAuction } from '@/data/auctions'

import { EventPage } from '../../shared/EventPage'
import { NoEvent } from '../../shared/NoEvent'
import { LiveMark } from '../LiveMark'
import { AuctionContent } from './AuctionContent'

/** The page of an auction. Only the host sees who has placed the bids. */
export function AuctionEventScreen({ route, navigation }: RootScreenProps<'AuctionEvent'>) {
  const { t } = useI18n()
  const { eventId, bid } = route.params
  const id = readId(eventId)
  const userId = useAuthStore(state => state.user?.id)
  const { data, error, refetch } = useAuction(id)
  const auction = data?.event
  return (
    <EventPage title={t('auction.event.title')} right={auction && <LiveMark auction={auction} />}>
      {auction ? (
        // The key drops the typed amount and open questions when a push notification opens another auction on this
        // page.
        <AuctionContent key={`${id}-${userId}`} auction={auction} bid={bid} />
      ) : (
        <NoEvent
          isGone={id === null || auction === null}
          icon={Gavel}
          title={t('auction.event.loadError')}
          onBack={navigation.goBack}
          failure={error}
          onRetry={refetch}
        />
      )}
    </EventPage>
  )
}
