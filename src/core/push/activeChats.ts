import { type DeviceNotification } from '@/platform/notifications'

import { parsePositiveInt } from '../values'
import { extractContactThreadIdFromPush, isContactPushNotification, readPushPayload } from './contactPush'
import { extractPushDealAndOfferIds, shouldPrioritizeDealroom } from './pushPayload'

let activeDeal: { dealId: number | null; offerId: number | null } = { dealId: null, offerId: null }
let activeContactThreadId: number | null = null

/** The deal chat that is open; null for both if none is. */
export function setActiveDealroomContext({ dealId, offerId }: { dealId: unknown; offerId: unknown }) {
  activeDeal = { dealId: parsePositiveInt(dealId), offerId: parsePositiveInt(offerId) }
}

/** The direct chat that is open, or null. */
export function setActiveContactThread(threadId: unknown) {
  activeContactThreadId = parsePositiveInt(threadId)
}

export const getActiveContactThreadId = () => activeContactThreadId

/** Whether the notification is about the deal chat on screen. */
export function shouldSuppressDealPushForActiveChat(notification: DeviceNotification): boolean {
  // The reminder two hours before a viewing always shows, because the user has to leave in time.
  if (notification.data.kind === 'presentation-2h' || isContactPushNotification(notification)) return false
  const payload = readPushPayload(notification)
  // The chat doesn't show what else happened, such as a cancelled open house.
  if (payload.saysMore) return false
  const { dealId, offerId } = extractPushDealAndOfferIds(payload)
  if (dealId) return dealId === activeDeal.dealId
  // A push about a deal may contain only the listing's id.
  return offerId !== null && offerId === activeDeal.offerId && shouldPrioritizeDealroom(payload, null)
}

/** Whether the notification is about the direct chat on screen. */
export const shouldSuppressContactPushForActiveChat = (notification: DeviceNotification): boolean =>
  activeContactThreadId !== null &&
  isContactPushNotification(notification) &&
  extractContactThreadIdFromPush(notification) === activeContactThreadId
