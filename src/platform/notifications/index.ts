import * as System from 'expo-notifications'
import { Platform } from 'react-native'

import { type DeviceNotification, type NotificationContent, type Notifications, type NotificationTap } from './types'

export type * from './types'

const importances = { max: System.AndroidImportance.MAX, high: System.AndroidImportance.HIGH }

/** Without a channel, Android's settings would show a fallback one with an English name. */
const USUAL_CHANNEL = 'default'

// The system drops the thread of notifications that the app itself posts, so `data` contains it.
const toContent = ({ threadIdentifier, ...content }: NotificationContent): System.NotificationContentInput => ({
  title: content.title,
  subtitle: content.subtitle,
  body: content.body,
  data: threadIdentifier ? { ...content.data, threadIdentifier } : content.data,
  sound: !content.isSilent,
  sticky: content.isSticky,
})

function fromSystem({ request: { identifier, content, trigger } }: System.Notification): DeviceNotification {
  const push = trigger && 'type' in trigger && trigger.type === 'push' ? trigger : null
  const data = content.data ?? {}
  const thread = 'threadIdentifier' in content ? content.threadIdentifier : null
  return {
    identifier,
    title: content.title ?? '',
    body: content.body ?? '',
    threadIdentifier: thread || (push ? '' : String(data.threadIdentifier ?? '')),
    data,
    triggerPayload: push?.payload ?? push?.remoteMessage?.data ?? {},
  }
}

async function readPermission() {
  const { status, canAskAgain } = await System.getPermissionsAsync()
  // Android also reports "denied" before the user was first asked.
  return status === 'denied' && canAskAgain ? 'undetermined' : status
}

const toTap = ({ actionIdentifier, notification }: System.NotificationResponse): NotificationTap => ({
  actionIdentifier,
  notification: fromSystem(notification),
})

export const notifications: Notifications = {
  readPermission,
  requestPermission: async () => (await System.requestPermissionsAsync()).status,
  setChannel: async ({ id, importance, ...channel }) => {
    if (Platform.OS !== 'android') return
    await System.setNotificationChannelAsync(id, { ...channel, importance: importances[importance] })
  },
  getPushToken: async projectId => (await System.getExpoPushTokenAsync({ projectId })).data,
  post: (content, identifier) =>
    System.scheduleNotificationAsync({
      identifier,
      content: toContent(content),
      trigger: { channelId: content.channelId ?? USUAL_CHANNEL },
    }),
  schedule: (content, afterSeconds) =>
    System.scheduleNotificationAsync({
      content: toContent(content),
      trigger: {
        type: System.SchedulableTriggerInputTypes.TIME_INTERVAL,
        seconds: afterSeconds,
        channelId: content.channelId ?? USUAL_CHANNEL,
      },
    }),
  listScheduled: async () =>
    (await System.getAllScheduledNotificationsAsync()).map(({ identifier, content }) => ({
      identifier,
      data: content.data ?? {},
    })),
  cancelScheduled: System.cancelScheduledNotificationAsync,
  dismiss: System.dismissNotificationAsync,
  stopAll: async () => {
    // Android creates a new push token at once, which `expo-notifications` would register by itself.
    const stopPushes = System.setAutoServerRegistrationEnabledAsync(false).then(System.unregisterForNotificationsAsync)
    await Promise.allSettled([
      stopPushes,
      System.cancelAllScheduledNotificationsAsync(),
      System.dismissAllNotificationsAsync(),
    ])
  },
  setForegroundHandler: decide =>
    System.setNotificationHandler({
      handleNotification: async notification => {
        const { banner, list, sound, badge } = await decide(fromSystem(notification))
        return { shouldShowBanner: banner, shouldShowList: list, shouldPlaySound: sound, shouldSetBadge: badge }
      },
    }),
  onReceived: listener => {
    const subscription = System.addNotificationReceivedListener(notification => listener(fromSystem(notification)))
    return () => subscription.remove()
  },
  onTapped: listener => {
    const subscription = System.addNotificationResponseReceivedListener(response => listener(toTap(response)))
    return () => subscription.remove()
  },
  getLastTap: async () => {
    const response = System.getLastNotificationResponse()
    // Android may restart the app in the same process: the same tap would be handled twice.
    System.clearLastNotificationResponse()
    return response && toTap(response)
  },
  setBadgeCount: async count => {
    // Android counts notifications by itself, and `expo-notifications` would remove them all when the count is 0.
    if (Platform.OS !== 'ios') return
    // iOS also removes all notifications when the count is set to 0, even if it was 0 before.
    if (count > 0 || (await System.getBadgeCountAsync()) > 0) await System.setBadgeCountAsync(count)
  },
}
