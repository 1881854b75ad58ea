import { type Calendar } from './types'

export type * from './types'

const refuse = async () => {
  throw new Error('Browsers have no calendar')
}

export const calendar: Calendar = {
  getAvailability: async () => 'unavailable',
  requestPermission: async () => false,
  openEditor: refuse,
  listCalendars: async () => [],
  createEvent: refuse,
}
