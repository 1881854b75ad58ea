import CalendarX from 'lucide-react-native/icons/calendar-x-2'

import { useI18n } from '@/core/i18n'
import { type RootScreenProps } from '@/core/navigation'
import { readId } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { useOpenHouse } from '@/data/openHouses'

import { EventPage } from '../shared/EventPage'
import { NoEvent } from '../shared/NoEvent'
import { CancelledNotice } from './CancelledNotice'
import { OpenHouseContent } from './OpenHouseContent'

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
