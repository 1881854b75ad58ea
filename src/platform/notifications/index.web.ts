import {
  type DeviceNotification,
  type NotificationContent,
  type NotificationPermission,
  type NotificationPresentation,
  type Notifications,
  type NotificationTap,
} from './types'

export type * from './types'

type Scheduled = { identifier: string; content: NotificationContent; timer: ReturnType<typeof setTimeout> }

// Browsers run a timer at once when its delay doesn't fit into 32 bits.
const LONGEST_DELAY = 2 ** 31 - 1

const isSupported = 'Notification' in globalThis

const scheduled = new Map<string, Scheduled>()
const shown = new Map<string, Notification>()
const receivedListeners = new Set<(notification: DeviceNotification) => void>()
const tapListeners = new Set<(tap: NotificationTap) => void>()
let lastTap: NotificationTap | null = null
let decide: ((notification: DeviceNotification) => Promise<NotificationPresentation>) | null = null

const makeIdentifier = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`

const toPermission = (permission: string): NotificationPermission =>
  permission === 'granted' || permission === 'denied' ? permission : 'undetermined'

function handleTap(notification: DeviceNotification) {
  window.focus()
  shown.get(notification.identifier)?.close()
  lastTap = { actionIdentifier: 'default', notification }
  for (const listener of tapListeners) listener(lastTap)
}

function show(notification: DeviceNotification, content: NotificationContent, isSilent = false) {
  const { identifier, title } = notification
  const popup = new Notification(title, {
    body: [content.subtitle, content.body].filter(Boolean).join('\n'),
    tag: identifier,
    silent: isSilent,
    requireInteraction: content.isSticky,
  })
  popup.onclick = () => handleTap(notification)
  popup.onclose = () => shown.get(identifier) === popup && shown.delete(identifier)
  shown.set(identifier, popup)
}

async function deliver(identifier: string, content: NotificationContent) {
  const { title, body, threadIdentifier = '', data = {} } = content
  const notification = { identifier, title, body, threadIdentifier, data, triggerPayload: {} }
  for (const listener of receivedListeners) listener(notification)

  if (!isSupported || Notification.permission !== 'granted') return
  if (document.visibilityState !== 'visible') return show(notification, content, content.isSilent)
  // Phones list silent notifications. Browsers only have popups, which would disturb a user who is looking at the page.
  if (content.isSilent) return
  const presentation = await decide?.(notification)
  if (!presentation || presentation.banner) show(notification, content, presentation?.sound === false)
}

function wait(identifier: string, content: NotificationContent, time: number) {
  const left = time - Date.now()
  const timer = setTimeout(
    () => {
      if (left > LONGEST_DELAY) return wait(identifier, content, time)
      scheduled.delete(identifier)
      // Browsers on Android don't let pages create notifications. No caller waits for this one.
      deliver(identifier, content).catch(() => {})
    },
    Math.min(left, LONGEST_DELAY),
  )
  scheduled.set(identifier, { identifier, content, timer })
}

/** The browser's own notifications, for as long as the page is open. */
export const notifications: Notifications = {
  readPermission: async () => (isSupported ? toPermission(Notification.permission) : 'denied'),
  requestPermission: async () => (isSupported ? toPermission(await Notification.requestPermission()) : 'denied'),
  setChannel: async () => {},
  getPushToken: async () => null,
  post: async (content, identifier = makeIdentifier()) => {
    await deliver(identifier, content)
    return identifier
  },
  schedule: async (content, afterSeconds) => {
    const identifier = makeIdentifier()
    wait(identifier, content, Date.now() + afterSeconds * 1000)
    return identifier
  },
  listScheduled: async () =>
    [...scheduled.values()].map(({ identifier, content }) => ({ identifier, data: content.data ?? {} })),
  cancelScheduled: async identifier => {
    clearTimeout(scheduled.get(identifier)?.timer)
    scheduled.delete(identifier)
  },
  dismiss: async identifier => shown.get(identifier)?.close(),
  stopAll: async () => {
    for (const { timer } of scheduled.values()) clearTimeout(timer)
    scheduled.clear()
    for (const popup of [...shown.values()]) popup.close()
  },
  setForegroundHandler: handler => void (decide = handler),
  onReceived: listener => {
    receivedListeners.add(listener)
    return () => void receivedListeners.delete(listener)
  },
  onTapped: listener => {
    tapListeners.add(listener)
    return () => void tapListeners.delete(listener)
  },
  getLastTap: async () => lastTap,
  setBadgeCount: async count => navigator.setAppBadge?.(count),
}
