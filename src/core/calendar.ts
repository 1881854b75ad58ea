import { calendar, type CalendarEvent } from '@/platform/calendar'

/**
 * "saved": the user saved the event in the system's editor. "written": added without an editor, because the device has
 * none; the user hasn't seen it yet. "cancelled": the user closed the editor.
 */
export type CalendarOutcome = 'saved' | 'written' | 'cancelled' | 'denied' | 'noCalendar' | 'failed'

/** Adds an event to the device's calendar. Never throws: the caller tells the user how it went. */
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
