export type NotificationPermission = 'granted' | 'denied' | 'undetermined'

export type NotificationChannel = {
  id: string
  name: string
  importance: 'max' | 'high'
  /** Pauses and vibrations alternate, in ms. */
  vibrationPattern: number[]
  lightColor: string
}

export type NotificationContent = {
  title: string
  body: string
  subtitle?: string
  data?: Record<string, unknown>
  /** Groups the notifications of one sender or deal. */
  threadIdentifier?: string
  /** "default" by default. */
  channelId?: string
  /** Makes no sound. */
  isSilent?: boolean
  /** Can't be swiped away, where the system has that. */
  isSticky?: boolean
}

/** A notification as it arrived, posted by the app itself or pushed by the service. */
export type DeviceNotification = {
  identifier: string
  title: string
  body: string
  threadIdentifier: string
  data: Record<string, unknown>
  /** What the push service delivered beside the data; empty for the app's own notifications. */
  triggerPayload: Record<string, unknown>
}

export type NotificationTap = {
  /** Id of the pressed button; a fixed one for a tap on the notification itself. */
  actionIdentifier: string
  notification: DeviceNotification
}

export type NotificationPresentation = { banner: boolean; list: boolean; sound: boolean; badge: boolean }

export type Unsubscribe = () => void

export type Notifications = {
  /** The user's decision so far. Never asks. */
  readPermission: () => Promise<NotificationPermission>
  /**
   * Asks the user for alerts, badge and sound, if the system still allows it. Android may do so even after "denied",
   * which it also reports if the user closed the question with the back button.
   */
  requestPermission: () => Promise<NotificationPermission>
  /** Creates or updates a channel; does nothing on a system without channels. */
  setChannel: (channel: NotificationChannel) => Promise<void>
  /** Null when no push service reaches this device. Rejects when the service fails. */
  getPushToken: (projectId: string) => Promise<string | null>
  /** Posts at once and returns the identifier. A notification with the same identifier is replaced. */
  post: (content: NotificationContent, identifier?: string) => Promise<string>
  schedule: (content: NotificationContent, afterSeconds: number) => Promise<string>
  listScheduled: () => Promise<{ identifier: string; data: Record<string, unknown> }[]>
  cancelScheduled: (identifier: string) => Promise<void>
  /** Removes a notification that is shown. */
  dismiss: (identifier: string) => Promise<void>
  /** Removes all notifications, shown or scheduled. Until the next `getPushToken`, no push reaches this device. */
  stopAll: () => Promise<void>
  /** Decides how a notification shows that arrives while the app is in the foreground. */
  setForegroundHandler: (decide: (notification: DeviceNotification) => Promise<NotificationPresentation>) => void
  /** Notifications that arrive while the app runs. */
  onReceived: (listener: (notification: DeviceNotification) => void) => Unsubscribe
  onTapped: (listener: (tap: NotificationTap) => void) => Unsubscribe
  /** The last tap, which may have launched the app. Phones return it only once. */
  getLastTap: () => Promise<NotificationTap | null>
  /** The number on the app's icon, unless the system counts by itself. 0 may remove all notifications. */
  setBadgeCount: (count: number) => Promise<void>
}
