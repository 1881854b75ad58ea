export type NotificationPermission = 'granted' | 'denied' | 'undetermined'

export type NotificationChannel = {
  id: string
  name: string
  importance: 'max' | 'high'
  /** Pauses and buzzes in turn, in milliseconds. */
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
  /** "default" when not given. */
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
  /** Which button was chosen; a fixed text for a tap on the notification itself. */
  actionIdentifier: string
  notification: DeviceNotification
}

export type NotificationPresentation = { banner: boolean; list: boolean; sound: boolean; badge: boolean }

export type Unsubscribe = () => void

export type Notifications = {
  /** The answer given so far; never asks the user. */
  readPermission: () => Promise<NotificationPermission>
  /**
   * Asks the user (alert, badge and sound) when the system still allows it. Android may do so even after "denied": it says
   * that of a question that was left with "back", too.
   */
  requestPermission: () => Promise<NotificationPermission>
  /** Creates or updates a channel; does nothing on a system without channels. */
  setChannel: (channel: NotificationChannel) => Promise<void>
  /** Null when no push service reaches this device. Rejects when the service fails. */
  getPushToken: (projectId: string) => Promise<string | null>
  /** Posts at once and gives the identifier. A notification with the same identifier is replaced. */
  post: (content: NotificationContent, identifier?: string) => Promise<string>
  schedule: (content: NotificationContent, afterSeconds: number) => Promise<string>
  listScheduled: () => Promise<{ identifier: string; data: Record<string, unknown> }[]>
  /** Takes back a notification that is still to come. */
  cancelScheduled: (identifier: string) => Promise<void>
  /** Takes a shown notification away. */
  dismiss: (identifier: string) => Promise<void>
  /** Takes away whatever is shown or still to come. Until the next `getPushToken` no push reaches this device. */
  stopAll: () => Promise<void>
  /** Decides how a notification shows that arrives while the app is in the foreground. */
  setForegroundHandler: (decide: (notification: DeviceNotification) => Promise<NotificationPresentation>) => void
  /** Notifications that arrive while the app runs. */
  onReceived: (listener: (notification: DeviceNotification) => void) => Unsubscribe
  onTapped: (listener: (tap: NotificationTap) => void) => Unsubscribe
  /** The last tap, which is how the app learns of the one that launched it. To be asked once: phones forget it then. */
  getLastTap: () => Promise<NotificationTap | null>
  /** The number on the app's icon, where the system doesn't count by itself. 0 may take all notifications away. */
  setBadgeCount: (count: number) => Promise<void>
}
