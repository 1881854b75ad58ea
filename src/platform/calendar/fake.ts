import { createFakeState } from '@/testing/fakes'

import { type Calendar, type CalendarAvailability, type CalendarEvent, type DeviceCalendar } from './types'

export type * from './types'

export const fakeCalendar = createFakeState(() => ({
  availability: 'available' as CalendarAvailability,
  isPermitted: true,
  /** How the user leaves the editor; null stands for a device without one. */
  editorOutcome: 'saved' as Awaited<ReturnType<Calendar['openEditor']>> | null,
  edited: [] as CalendarEvent[],
  calendars: [{ id: 'calendar-1', allowsModifications: true, isOwner: true }] as DeviceCalendar[],
  created: [] as { calendarId: string; event: CalendarEvent }[],
}))

export const calendar: Calendar = {
  getAvailability: async () => fakeCalendar.availability,
  requestPermission: async () => fakeCalendar.isPermitted,
  openEditor: async event => {
    if (!fakeCalendar.editorOutcome) throw new Error('No calendar editor')
    fakeCalendar.edited.push(event)
    return fakeCalendar.editorOutcome
  },
  listCalendars: async () => fakeCalendar.calendars,
  createEvent: async (calendarId, event) => void fakeCalendar.created.push({ calendarId, event }),
}
