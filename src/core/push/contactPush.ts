/*
 * Recognizes pushes about direct messages, and works out the thread, title and body under which a
 * copy of them can be shown. Apart from the body, the answers draw on the payload merged from the
 * push data and the trigger payload. Each one falls back step by step to something more general,
 * so sparse pushes still get a title and a group.
 */
import { type DeviceNotification } from '@/platform/notifications'

import { t } from '../i18n'
import { firstDefined, parsePositiveInt } from '../values'
import { mergePushPayload, type PushPayload } from './pushPayload'

const GROUP = 'brontavi-contact'
const productTitle = /brontavi.*contact/i

export const readPushPayload = ({ data, triggerPayload }: DeviceNotification): PushPayload =>
  mergePushPayload({ baseData: data, triggerPayload })

/** Whether a notification is about a direct message: a push, or the app's grouped copy of one. */
export function isContactPushNotification(notification: DeviceNotification): boolean {
  const { targetType, entity, target, notificationType, threadIdentifier } = readPushPayload(notification)
  // The target and the notification type count only if the first two fields are missing, so a push
  // with targetType 'DEAL' isn't taken for a message because of its type.
  const kind = firstDefined(targetType, entity) ?? [target, notificationType].join()
  return (
    String(kind).toUpperCase().includes('CONTACT') ||
    String(threadIdentifier).startsWith(GROUP) ||
    productTitle.test(notification.title)
  )
}

export function extractContactThreadIdFromPush(notification: DeviceNotification): number | null {
  const { threadId, contactThreadId, targetId } = readPushPayload(notification)
  return parsePositiveInt(firstDefined(threadId, contactThreadId, targetId))
}

export const contactPushThreadIdentifier = (peerUserId: number | string) => `${GROUP}-peer-${peerUserId}`

/** Returns the id that groups the notifications of one conversation. */
export function resolveContactPushThreadIdentifier(notification: DeviceNotification): string {
  const { threadIdentifier, peerUserId } = readPushPayload(notification)
  const given = String(threadIdentifier ?? '').trim()
  const peer = String(peerUserId ?? '').trim()
  const threadId = extractContactThreadIdFromPush(notification)
  // The most specific id wins: a given thread, then the peer, then the conversation. Without any
  // of them, messages share one general group.
  return given || (peer && contactPushThreadIdentifier(peer)) || (threadId ? `${GROUP}-thread-${threadId}` : GROUP)
}

export function resolveContactPushDisplayTitle(notification: DeviceNotification): string {
  const peerName = String(readPushPayload(notification).peerName ?? '').trim()
  const title = productTitle.test(notification.title) ? '' : notification.title.trim()
  return peerName || title || t('contact.push.title')
}

/** Under the product's own title the service puts the sender's name before the text: "Anna: Dzień dobry". */
export function resolveContactPushDisplayBody({ title, body }: DeviceNotification): string {
  const text = body.trim()
  // The search starts at 1 because a name needs at least one character. After a four-letter name
  // the separator is at 4, and the text starts at 6. Later colons stay in the text.
  const nameEnd = productTitle.test(title) ? text.indexOf(': ', 1) : -1
  return nameEnd < 0 ? text : text.slice(nameEnd + 2).trim()
}
