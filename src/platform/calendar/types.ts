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
  /** Asks the user if they haven't decided yet. */
  requestPermission: () => Promise<boolean>
  /** Opens the system's editor with the event filled in. Rejects if there is none, or it can't take all fields. */
  openEditor: (event: CalendarEvent) => Promise<'saved' | 'done' | 'canceled' | 'deleted'>
  /** Visible calendars first, the main one at the top. */
  listCalendars: () => Promise<DeviceCalendar[]>
  createEvent: (calendarId: string, event: CalendarEvent) => Promise<void>
}
