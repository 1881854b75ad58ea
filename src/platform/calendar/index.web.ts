import { makeEventFile } from './eventFile'
import { type Calendar, type CalendarEvent } from './types'

export type * from './types'

/** Browsers have no calendar: the event is saved as a file, which opens in the one of the device. */
export const calendar: Calendar = {
  getAvailability: async () => 'available',
  requestPermission: async () => true,
  openEditor: async event => {
    saveFile(event)
    return 'done'
  },
  listCalendars: async () => [],
  createEvent: async (_, event) => saveFile(event),
}

function saveFile(event: CalendarEvent) {
  const file = new Blob([makeEventFile(event, new Date())], { type: 'text/calendar' })
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = 'brontavi.ics'
  link.click()
  // The browser reads the file only after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
