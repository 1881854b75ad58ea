import { API_URL } from '../api'
import { type JsonRecord } from '../read'
import { firstDefined, parseMaybeJson, parsePositiveInt, toUpperText } from '../values'

/** The data of a push, or of the app's own notification, merged into one flat record. */
export type PushPayload = JsonRecord

type LinkKind = 'offer' | 'deal'

/** Pushes nest their data in different ways. Later sources override earlier ones. */
export function mergePushPayload(notification: { baseData?: unknown; triggerPayload?: unknown }): PushPayload {
  const base = parseMaybeJson(notification.baseData)
  const trigger = parseMaybeJson(notification.triggerPayload)
  const nested = [base.payload, base.data, base.meta, base.custom, trigger.body, trigger.data, trigger.custom]
  return Object.assign({}, trigger, base, ...nested.map(parseMaybeJson))
}

const idPatterns: Record<LinkKind, RegExp[]> = {
  offer: [/\/o\/([^/?#]+)/i, /\/offer\/([^/?#]+)/i, /(?:offers?|oferta|listing|property)\/(\d+)/i],
  deal: [/(?:deals?|dealroom|chat|thread|conversation)\/(\d+)/i],
}

const pathPatterns: Record<LinkKind, RegExp> = {
  offer: /^\/oferta\/([^/]+)/i,
  deal: /\/(?:deal|dealroom|chat)\/([^/]+)/i,
}

const queryNames: Record<LinkKind, string[]> = {
  offer: ['offerId', 'offer_id', 'listingId', 'propertyId', 'id'],
  deal: ['dealId', 'deal_id', 'chatId', 'threadId', 'conversationId', 'id'],
}

/** The id in one of the app's links, a web link of the service, or a path of it. A listing's may be a text. */
export function extractIdFromDeeplink(link: string | null | undefined, kind: LinkKind): string | null {
  const text = link?.trim()
  if (!text) return null
  for (const pattern of idPatterns[kind]) {
    const id = pattern.exec(text)?.[1]
    if (id) return id
  }
  const url = parseUrl(text.includes('://') ? text : `${API_URL}/${text.replace(/^\//, '')}`)
  if (!url) return null
  const inQuery = queryNames[kind].map(name => url.searchParams.get(name))
  return pathPatterns[kind].exec(url.pathname)?.[1] ?? (inQuery.find(Boolean) || null)
}

function parseUrl(text: string) {
  try {
    return new URL(text)
  } catch {
    return null
  }
}

export const getPushLink = ({ deeplink, deepLink, link, url, dealroomLink }: PushPayload) =>
  String(firstDefined(deeplink, deepLink, link, url, dealroomLink) ?? '')

/** The first field present decides, even if it contains no valid id. */
export function extractPushDealAndOfferIds(payload: PushPayload): { dealId: number | null; offerId: number | null } {
  const link = getPushLink(payload)
  const kind = toUpperText(firstDefined(payload.targetType, payload.entity, payload.notificationType))
  const targetIdOf = (kinds: RegExp) => (kinds.test(kind) ? payload.targetId : undefined)
  return {
    dealId: parsePositiveInt(
      firstDefined(
        payload.dealId,
        payload.deal_id,
        targetIdOf(/DEAL|CHAT|THREAD|CONVERSATION/),
        payload.chatId,
        payload.threadId,
        payload.conversationId,
        payload.roomId,
        payload.room_id,
        parseMaybeJson(payload.deal).id,
        extractIdFromDeeplink(link, 'deal'),
      ),
    ),
    offerId: parsePositiveInt(
      firstDefined(
        payload.offerId,
        payload.offer_id,
        targetIdOf(/OFFER|LISTING|PROPERTY|RADAR/),
        payload.listingId,
        payload.propertyId,
        payload.property_id,
        payload.realEstateId,
        payload.real_estate_id,
        parseMaybeJson(payload.offer).id,
        extractIdFromDeeplink(link, 'offer'),
      ),
    ),
  }
}

/** Whether the push belongs to a deal room, even if it also names a listing. */
export const shouldPrioritizeDealroom = ({ target, targetType }: PushPayload, dealId: number | null): boolean =>
  dealId !== null || toUpperText(target) === 'DEALROOM' || toUpperText(targetType) === 'DEAL'
