import CalendarX from 'lucide-react-native/icons/calendar-x-2'

import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { useOpenHouse } from '@/data/openHouses'
import { type OpenHouseEvent } from '@/domain/events'
import { Banner } from '@/ui'

import { EventPage } from '../shared/EventPage'
import { EventScroll } from '../shared/EventScroll'
import { NoEvent } from '../shared/NoEvent'
import { OpenHouseContent } from './OpenHouseContent'
import { OpenHouseListing } from './OpenHouseListing'
import { formatSlot } from './slotState'

/** One open house: guests book their visit, the host sees who comes. */
export function OpenHouseEventScreen({ route, navigation }: RootScreenProps<'OpenHouseEvent'>) {
  const { t } = useI18n()
  const { eventId, visit } = route.params
  const id = readId(eventId)
  const userId = useAuthStore(state => state.user?.id)
  const { data, error, refetch } = useOpenHouse(id)
  const event = data?.event
  if (event) {
    return (
      <EventPage title={event.isHost ? t('openHouse.event.hostViewTitle') : event.title}>
        {event.isPublished ? (
          // The key resets all choices when a link or push notification opens another event on this page.
          <OpenHouseContent key={`${id}-${userId}`} event={event} wanted={visit} onLeave={navigation.goBack} />
        ) : (
          <CancelledNotice event={event} />
        )}
      </EventPage>
    )
  }
  return (
    <EventPage title={t('openHouse.event.title')}>
      <NoEvent
        isGone={id === null || event === null}
        icon={CalendarX}
        title={t('openHouse.event.loadError')}
        onBack={navigation.goBack}
        failure={error}
        onRetry={refetch}
      />
    </EventPage>
  )
}

/** Tells guests which of their visits was cancelled. */
function CancelledNotice({ event }: { event: OpenHouseEvent }) {
  const { t } = useI18n()
  const visit = event.slots.find(({ reservationId }) => reservationId !== null)
  return (
    <EventScroll gap={24}>
      <Banner tone="warning" icon={CalendarX} title={t('openHouse.event.calledOff')}>
        {visit && t('openHouse.hub.ownSlot', { date: formatSlot(visit, event) })}
      </Banner>
      <OpenHouseListing event={event} />
    </EventScroll>
  )
}
