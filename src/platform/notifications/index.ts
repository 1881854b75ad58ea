import * as System from 'expo-notifications'
import { Platform } from 'react-native'

import { type DeviceNotification, type NotificationContent, type Notifications, type NotificationTap } from './types'

export type * from './types'

const importances = { max: System.AndroidImportance.MAX, high: System.AndroidImportance.HIGH }

/** Without one, Android would show the user a channel of its own, in English. */
const USUAL_CHANNEL = 'default'

// The system keeps no thread of the notifications that the app posts itself, so it travels in their data.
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
  // Android says "denied" before the first question as well.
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
    // Android makes a new token at once, which the package would hand on by itself.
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
    // Android may draw the app anew in the same process, where it would be the last one again.
    System.clearLastNotificationResponse()
    return response && toTap(response)
  },
  setBadgeCount: async count => {
    // Android counts its notifications by itself, and the package would take all of them away with the last one.
    if (Platform.OS !== 'ios') return
    // So do iPhones, also where there is no number any more.
    if (count > 0 || (await System.getBadgeCountAsync()) > 0) await System.setBadgeCountAsync(count)
  },
}
