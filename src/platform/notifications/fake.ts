import { createFakeState, makeListeners } from '@/testing/fakes'

import {
  type DeviceNotification,
  type NotificationChannel,
  type NotificationContent,
  type NotificationPermission,
  type NotificationPresentation,
  type Notifications,
  type NotificationTap,
} from './types'

export type * from './types'

type Posted = { identifier: string; content: NotificationContent }

const received = makeListeners<[DeviceNotification]>()
const tapped = makeListeners<[NotificationTap]>()

const device = createFakeState(() => ({
  permission: 'granted' as NotificationPermission,
  /** What the user answers when asked. */
  answer: 'granted' as NotificationPermission,
  timesAsked: 0,
  channels: [] as NotificationChannel[],
  pushToken: 'push-token' as string | null,
  /** In the order in which they were posted; a dismissed one is gone. */
  posted: [] as Posted[],
  scheduled: [] as (Posted & { afterSeconds: number })[],
  lastTap: null as NotificationTap | null,
  badgeCount: 0,
  decide: null as ((notification: DeviceNotification) => Promise<NotificationPresentation>) | null,
  lastNumber: 0,
}))

const completed = (notification: Partial<DeviceNotification>): DeviceNotification => ({
  identifier: nextIdentifier(),
  title: '',
  body: '',
  threadIdentifier: '',
  data: {},
  triggerPayload: {},
  ...notification,
})

const nextIdentifier = () => `notification-${(device.lastNumber += 1)}`

const without = <Item extends { identifier: string }>(items: Item[], identifier: string) =>
  items.filter(item => item.identifier !== identifier)

export const fakeNotifications = Object.assign(device, {
  /** Simulates a notification in the foreground. Returns how the app wants it shown. */
  receive: async (notification: Partial<DeviceNotification>) => {
    const complete = completed(notification)
    received.call(complete)
    return (await device.decide?.(complete)) ?? null
  },
  tap: (notification: Partial<DeviceNotification>, actionIdentifier = 'default') => {
    device.lastTap = { actionIdentifier, notification: completed(notification) }
    tapped.call(device.lastTap)
  },
})

export const notifications: Notifications = {
  readPermission: async () => device.permission,
  requestPermission: async () => {
    device.timesAsked += 1
    if (device.permission === 'undetermined') device.permission = device.answer
    return device.permission
  },
  setChannel: async channel => void device.channels.push(channel),
  getPushToken: async () => device.pushToken,
  post: async (content, identifier = nextIdentifier()) => {
    device.posted = [...without(device.posted, identifier), { identifier, content }]
    return identifier
  },
  schedule: async (content, afterSeconds) => {
    const identifier = nextIdentifier()
    device.scheduled.push({ identifier, content, afterSeconds })
    return identifier
  },
  listScheduled: async () =>
    device.scheduled.map(({ identifier, content }) => ({ identifier, data: content.data ?? {} })),
  cancelScheduled: async identifier => void (device.scheduled = without(device.scheduled, identifier)),
  dismiss: async identifier => void (device.posted = without(device.posted, identifier)),
  stopAll: async () => void Object.assign(device, { posted: [], scheduled: [] }),
  setForegroundHandler: decide => void (device.decide = decide),
  onReceived: received.add,
  onTapped: tapped.add,
  getLastTap: async () => device.lastTap,
  setBadgeCount: async count => void (device.badgeCount = count),
}
