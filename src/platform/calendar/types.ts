export type CalendarEvent = {
  title: string
  startDate: Date
  endDate: Date
  location?: string
  notes?: string
  timeZone?: string
  /** Minutes from the start; negative ones ring before it. */
  alarms?: { relativeOffset: number }[]
  url?: string
}

export type DeviceCalendar = { id: string; allowsModifications: boolean; isOwner: boolean }

/** `missing`: this build of the app came without its calendar part. */
export type CalendarAvailability = 'available' | 'unavailable' | 'missing'

export type Calendar = {
  getAvailability: () => Promise<CalendarAvailability>
  /** Asks the user when that is still open. */
  requestPermission: () => Promise<boolean>
  /** Opens the system's editor filled in with the event. Rejects when there is none that takes all of it. */
  openEditor: (event: CalendarEvent) => Promise<'saved' | 'done' | 'canceled' | 'deleted'>
  /** Those first that the user sees, among them the main one. */
  listCalendars: () => Promise<DeviceCalendar[]>
  createEvent: (calendarId: string, event: CalendarEvent) => Promise<void>
}
