import { freshState } from '@/testing/standIns'

import { type Calendar, type CalendarAvailability, type CalendarEvent, type DeviceCalendar } from './types'

export type * from './types'

export const calendarStandIn = freshState(() => ({
  availability: 'available' as CalendarAvailability,
  isPermitted: true,
  /** How the user leaves the editor; null stands for a device without one. */
  editorOutcome: 'saved' as Awaited<ReturnType<Calendar['openEditor']>> | null,
  edited: [] as CalendarEvent[],
  calendars: [{ id: 'calendar-1', allowsModifications: true, isOwner: true }] as DeviceCalendar[],
  created: [] as { calendarId: string; event: CalendarEvent }[],
}))

export const calendar: Calendar = {
  getAvailability: async () => calendarStandIn.availability,
  requestPermission: async () => calendarStandIn.isPermitted,
  openEditor: async event => {
    if (!calendarStandIn.editorOutcome) throw new Error('No calendar editor')
    calendarStandIn.edited.push(event)
    return calendarStandIn.editorOutcome
  },
  listCalendars: async () => calendarStandIn.calendars,
  createEvent: async (calendarId, event) => void calendarStandIn.created.push({ calendarId, event }),
}
