import { type DeviceNotification } from '@/platform/notifications'

import { extractPushDealAndOfferIds, shouldPrioritizeDealroom } from './pushPayload'
import { parsePositiveInt } from '../values'
import { extractContactThreadIdFromPush, isContactPushNotification, readPushPayload } from './contactPush'

let activeDeal: { dealId: number | null; offerId: number | null } = { dealId: null, offerId: null }
let activeContactThreadId: number | null = null

/** The deal chat that the user is looking at; with null for both, none. */
export function setActiveDealroomContext({ dealId, offerId }: { dealId: unknown; offerId: unknown }) {
  activeDeal = { dealId: parsePositiveInt(dealId), offerId: parsePositiveInt(offerId) }
}

/** The direct chat that the user is looking at, or null. */
export function setActiveContactThread(threadId: unknown) {
  activeContactThreadId = parsePositiveInt(threadId)
}

export const getActiveContactThreadId = () => activeContactThreadId

/** The notification is about the deal on screen. */
export function shouldSuppressDealPushForActiveChat(notification: DeviceNotification): boolean {
  // The user has to leave for the presentation, whatever is on screen.
  if (notification.data.kind === 'presentation-2h' || isContactPushNotification(notification)) return false
  const payload = readPushPayload(notification)
  const { dealId, offerId } = extractPushDealAndOfferIds(payload)
  if (dealId) return dealId === activeDeal.dealId
  // A push of a deal may name no more than the listing.
  return offerId !== null && offerId === activeDeal.offerId && shouldPrioritizeDealroom(payload, null)
}

/** The notification is about the direct chat on screen. */
export const shouldSuppressContactPushForActiveChat = (notification: DeviceNotification): boolean =>
  activeContactThreadId !== null &&
  isContactPushNotification(notification) &&
  extractContactThreadIdFromPush(notification) === activeContactThreadId
