import CalendarX from 'lucide-react-native/icons/calendar-x-2'

import { useI18n } from '@/core/i18n'
import { type OpenHouseEvent } from '@/domain/events'
import { Banner } from '@/ui'

import { EventScroll } from '../shared/EventScroll'
import { OpenHouseListing } from './OpenHouseListing'
import { formatSlot } from './slotState'

/** Tells guests which of their visits was cancelled. */
export function CancelledNotice({ event }: { event: OpenHouseEvent }) {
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
