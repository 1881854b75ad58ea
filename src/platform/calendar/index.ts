import { Platform } from 'react-native'

import { type Calendar } from './types'

export type * from './types'

// Loaded when it is needed: a build without its native part throws as soon as the package is imported.
const load = () => import('expo-calendar/legacy')

export const calendar: Calendar = {
  getAvailability: async () => {
    const system = await load().catch(() => null)
    if (!system) return 'missing'
    return (await system.isAvailableAsync().catch(() => false)) ? 'available' : 'unavailable'
  },
  requestPermission: async () => (await (await load()).requestCalendarPermissionsAsync()).granted,
  openEditor: async event => {
    if (Platform.OS === 'android' && event.alarms) throw new Error('The editor of Android takes no alarms.')
    return (await (await load()).createEventInCalendarAsync(event)).action
  },
  listCalendars: async () => {
    const { CalendarAccessLevel, EntityTypes, getCalendarsAsync } = await load()
    const calendars = await getCalendarsAsync(EntityTypes.EVENT)
    const rank = ({ isVisible, isPrimary }: (typeof calendars)[number]) => Number(isVisible) * 2 + Number(isPrimary)
    // iOS sets neither flag, and lists calendars in display order.
    if (Platform.OS === 'android') calendars.sort((a, b) => rank(b) - rank(a))
    return calendars.map(({ id, allowsModifications, accessLevel }) => ({
      id,
      allowsModifications,
      isOwner: accessLevel === CalendarAccessLevel.OWNER,
    }))
  },
  createEvent: async (calendarId, event) => void (await (await load()).createEventAsync(calendarId, event)),
}
