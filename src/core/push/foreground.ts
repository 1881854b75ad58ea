import { type DeviceNotification, type NotificationPresentation, notifications } from '@/platform/notifications'

import { shouldSuppressContactPushForActiveChat, shouldSuppressDealPushForActiveChat } from './activeChats'
import {
  isContactPushNotification,
  resolveContactPushDisplayBody,
  resolveContactPushDisplayTitle,
  resolveContactPushThreadIdentifier,
} from './contactPush'
import { CONTACT_CHANNEL_ID } from './registration'

const hidden: NotificationPresentation = { banner: false, list: false, sound: false, badge: true }
const shown: NotificationPresentation = { banner: true, list: true, sound: true, badge: true }
const replaced: NotificationPresentation = { banner: false, list: false, sound: true, badge: true }
const quiet: NotificationPresentation = { banner: false, list: true, sound: false, badge: false }

const COPY_PREFIX = 'grouped-'

/** Decides how notifications show while the app is open. Call it once, when the app loads. */
export const installForegroundNotificationHandler = () => notifications.setForegroundHandler(presentInForeground)

async function presentInForeground(notification: DeviceNotification): Promise<NotificationPresentation> {
  // The radar's summary is updated all the time, and must not interrupt the user.
  if (notification.data.feature === 'radar_live_activity') return quiet
  if (shouldSuppressDealPushForActiveChat(notification) || shouldSuppressContactPushForActiveChat(notification)) {
    return hidden
  }
  if (!isContactPushNotification(notification) || isGrouped(notification)) return shown
  return postGroupedCopy(notification).then(
    () => replaced,
    () => shown,
  )
}

// The grouped copy passes this handler, too. The system may drop its thread, so its identifier counts as well.
const isGrouped = ({ identifier, threadIdentifier }: DeviceNotification) =>
  threadIdentifier.trim() !== '' || identifier.startsWith(COPY_PREFIX)

function postGroupedCopy(notification: DeviceNotification) {
  const threadIdentifier = resolveContactPushThreadIdentifier(notification)
  const copy = {
    title: resolveContactPushDisplayTitle(notification),
    subtitle: 'Brontavi Contact',
    body: resolveContactPushDisplayBody(notification),
    threadIdentifier,
    data: { ...notification.data, threadIdentifier },
    channelId: CONTACT_CHANNEL_ID,
  }
  return notifications.post(copy, COPY_PREFIX + notification.identifier)
}
