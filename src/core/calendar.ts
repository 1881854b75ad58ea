import { calendar, type CalendarEvent } from '@/platform/calendar'

/**
 * "saved": by the user, in the system's editor. "written": straight into a calendar, where there is no editor; nobody
 * has seen it yet. "cancelled": the user closed the editor, and nothing was written.
 */
export type CalendarOutcome = 'saved' | 'written' | 'cancelled' | 'denied' | 'noCalendar' | 'failed'

/** Puts an event into the calendar of the device. Never fails; whoever asks tells the user how it went. */
export async function addToCalendar(event: CalendarEvent): Promise<CalendarOutcome> {
  try {
    if (!(await calendar.requestPermission())) return 'denied'
    const left = await calendar.openEditor(event).catch(() => null)
    if (left !== null) return left === 'saved' || left === 'done' ? 'saved' : 'cancelled'
    const calendars = await calendar.listCalendars()
    const writable = calendars.filter(({ allowsModifications }) => allowsModifications)
    const chosen = writable.find(({ isOwner }) => isOwner) ?? writable[0]
    if (!chosen) return 'noCalendar'
    await calendar.createEvent(chosen.id, event)
    return 'written'
  } catch {
    return 'failed'
  }
}
