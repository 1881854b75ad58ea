import { addToCalendar, type CalendarOutcome } from '@/core/calendar'
import { formatDate } from '@/core/dates'
import { t } from '@/core/i18n'
import { promptForSettings } from '@/core/promptForSettings'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'
import { formatOfferLocationForCalendar } from '@/domain/meetingPlace'
import { calendar } from '@/platform/calendar'
import { showDialog } from '@/ui'

/** Confirms a reservation, and offers to put the visit into the calendar of the device. */
export async function offerVisitCalendar({ title, listing }: OpenHouseEvent, slot: OpenHouseSlot): Promise<void> {
  const { startsAt, endsAt } = slot
  if ((await calendar.getAvailability()) !== 'available' || !startsAt || !endsAt) {
    return void showDialog({ title: t('openHouse.event.title'), text: t('openHouse.event.reserveSuccess') })
  }
  const place = formatOfferLocationForCalendar(listing)
  const date = `${formatDate(startsAt, 'fullDay')}, ${formatDate(startsAt, 'time')}`
  const add = { text: t('openHouse.calendar.add') }
  const answer = await showDialog({
    title: t('openHouse.calendar.promptTitle'),
    text: `${t('openHouse.calendar.promptQuestion')}\n\n${date}${place && `\n📍 ${place}`}`,
    buttons: [{ text: t('openHouse.calendar.notNow'), style: 'cancel' }, add],
  })
  if (answer !== add) return
  const outcome = await addToCalendar({
    title: t('openHouse.calendar.eventTitle', {
      title: title || listing.title || t('openHouse.calendar.defaultTitle'),
    }),
    startDate: new Date(startsAt),
    endDate: new Date(endsAt),
    notes: `${t('openHouse.calendar.notes')}\n${date}`,
    timeZone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    ...(place && { location: place }),
  })
  if (outcome === 'denied') {
    return promptForSettings(t('openHouse.calendar.deniedTitle'), t('openHouse.calendar.denied'))
  }
  const words = outcomes[outcome]
  if (words) void showDialog({ title: t('openHouse.calendar.title'), text: t(`openHouse.calendar.${words}`) })
}

/** Other outcomes need no message, because the user has seen the calendar's own editor. */
const outcomes: Partial<Record<CalendarOutcome, 'written' | 'noCalendar' | 'failed'>> = {
  written: 'written',
  noCalendar: 'noCalendar',
  failed: 'failed',
}
