/*
 * Turns the data of a notification, or a link, into the page to open, but doesn't navigate itself.
 * Each kind of page has a function that returns null if the data lacks what it needs, so a chain
 * of `??` can try them in turn until one answers. Ids go through one parser, so that '12' and 12
 * lead to the same target. An incoming link takes a shorter way that knows only listings.
 */
import { type RootStackParamList } from '@/core/navigation'
import {
  extractIdFromDeeplink,
  extractPushDealAndOfferIds,
  getPushLink,
  isContactPushNotification,
  type PushPayload,
  readPushPayload,
} from '@/core/push'
import { firstDefined, parseMaybeJson, toUpperText } from '@/core/values'
import { type NotificationTap } from '@/platform/notifications'

/**
 * Meant for one screen at a time. A union as `Screen` would let the name of one screen go with the
 * params of another.
 */
type TargetOn<Screen extends keyof RootStackParamList> = { screen: Screen; params: RootStackParamList[Screen] }

/** The page that a tapped notification or a link opens. */
export type PushTarget =
  | TargetOn<'OfferDetail'>
  | TargetOn<'DealroomChat'>
  | TargetOn<'ContactChat'>
  | TargetOn<'AuctionEvent'>
  | TargetOn<'MainTabs'>

/** Null for a notification that leads nowhere. */
export function parsePushTargetFromResponse({ notification }: NotificationTap): PushTarget | null {
  const payload = readPushPayload(notification)
  const link = getPushLink(payload)
  const ids = extractPushDealAndOfferIds(payload)
  // The order matters. Auctions come first because their data can also name a deal. The link comes
  // before the offer id because it may hold the text id of a listing. Tabs come last, as they are
  // only guessed from words.
  return (
    toAuction(payload, ids.offerId) ??
    (isContactPushNotification(notification) ? toContactChat(payload) : null) ??
    toDealroom(payload, ids.dealId ?? extractIdFromDeeplink(link, 'deal')) ??
    parseLinkToPushTarget(link) ??
    toOffer(ids.offerId) ??
    toTab(payload, link.toLowerCase())
  )
}

/** Only links to a listing lead anywhere. */
export const parseLinkToPushTarget = (link: string): PushTarget | null => toOffer(extractIdFromDeeplink(link, 'offer'))

/** Returns a number if the value is numeric. Some listings have a text as id. */
function parseNumericOrStringId(value: unknown): number | string | null {
  // The check for empty text has to come first, because `Number('')` is 0. ' 12 ' becomes 12,
  // while 'willa-8' is not a number and stays text.
  const text = String(value ?? '').trim()
  if (!text) return null
  const number = Number(text)
  return Number.isFinite(number) ? number : text
}

function toOffer(offerId: unknown): PushTarget | null {
  const id = parseNumericOrStringId(offerId)
  // Also turns down 0, which the parser lets through as a number.
  return id ? { screen: 'OfferDetail', params: { offer: { id }, id, offerId: id } } : null
}

function toAuction(payload: PushPayload, offerId: number | null): PushTarget | null {
  if (!toUpperText(firstDefined(payload.type, payload.notificationType)).startsWith('AUCTION')) return null
  const eventId = parseNumericOrStringId(payload.eventId)
  // An auction without an event id falls back to its listing. Without that too, the result is null
  // and the caller tries the other pages.
  return eventId ? { screen: 'AuctionEvent', params: { eventId } } : toOffer(offerId)
}

function toContactChat(payload: PushPayload): PushTarget | null {
  const threadId = parseNumericOrStringId(firstDefined(payload.threadId, payload.contactThreadId, payload.targetId))
  if (!threadId) return null
  const peerUserId = parseNumericOrStringId(firstDefined(payload.peerUserId, payload.senderId, payload.fromUserId))
  const peerName = toText(payload.peerName, payload.senderName)
  // A missing name or a peer id of 0 leaves its key out of the params.
  return {
    screen: 'ContactChat',
    params: { threadId, ...(peerUserId && { peerUserId }), ...(peerName && { peerName }) },
  }
}

function toDealroom(payload: PushPayload, id: unknown): PushTarget | null {
  const dealId = parseNumericOrStringId(id)
  if (!dealId) return null
  const { offerId, offer_id, listingId, propertyId, property_id, offer } = payload
  // The arguments are evaluated even if `offerId` is present, so `parseMaybeJson` has to return an
  // object for a missing `offer` too.
  const listing = parseNumericOrStringId(
    firstDefined(offerId, offer_id, listingId, propertyId, property_id, parseMaybeJson(offer).id),
  )
  const title = toText(payload.title, payload.dealTitle, payload.chatTitle, payload.subject)
  return { screen: 'DealroomChat', params: { dealId, ...(listing && { offerId: listing }), ...(title && { title }) } }
}

function toTab(payload: PushPayload, link: string): PushTarget | null {
  const { target, targetType, type, action, screen, route, notificationType, entity } = payload
  // Only one of these fields is searched, the first that `firstDefined` accepts. A fitting word in
  // a later field doesn't count.
  const word = toText(target, targetType, type, action, screen, route, notificationType, entity).toLowerCase()
  // Runs before the radar check, so a word such as 'deal_match' opens the messages. The patterns
  // are lowercase, so `link` has to be lowercase as well.
  if (/deal|chat/.test(word) || /deal|chat|conversation|thread/.test(link)) {
    return { screen: 'MainTabs', params: { screen: 'Wiadomości' } }
  }
  if (word.includes('profil')) return { screen: 'MainTabs', params: { screen: 'Profil' } }
  if (/radar|match|favou?rite|ulub/.test(word) || /radar|favou?rite|ulub/.test(link)) {
    return { screen: 'MainTabs', params: { screen: 'Radar', params: { radarFocus: 'matches' } } }
  }
  return null
}

const toText = (...values: unknown[]) => String(firstDefined(...values) ?? '').trim()
