import { t } from '@/core/i18n'
import { NO_PHONE } from '@/core/phone'
import { type JsonRecord, readId, readText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { withTimeoutOrNull } from '@/core/wait'
import { fetchDeal } from '@/data/deals'
import { findListing } from '@/data/listing'
import { type Deal } from '@/domain/deals'
import { offerContactEmail, offerContactPhone } from '@/domain/listing'
import { formatOfferLocationForCalendar } from '@/domain/meetingPlace'
import { buildOfferLandingPageUrl } from '@/domain/offerLinks'
import { deviceLocation, type Position } from '@/platform/location'
import { settings } from '@/settings'

import { type Contact, type VisitFacts } from './calendarNotes'

/**
 * Collects the facts from the service and the geocoder; unknown ones stay empty. Null if the home is reserved for
 * somebody else.
 */
export async function gatherVisitFacts(dealId: number, knownOfferId: number | null): Promise<VisitFacts | null> {
  // Fetched again, because the service sends contact details only after a visit was agreed.
  const deal = await fetchDeal(dealId)
  if (deal?.listingClosedAs === 'OFF_MARKET') return null
  const offerId = knownOfferId ?? deal?.offerId ?? null
  const offer = offerId === null ? {} : await findOffer(offerId)
  const { place, position } = await refinePlace(formatOfferLocationForCalendar(offer))
  const otherSide = deal?.counterparty
  return {
    dealId,
    offerTitle: readText(offer.title),
    place,
    isGeocoded: position !== null,
    pageUrl: offerId === null ? null : buildOfferLandingPageUrl(offerId),
    mapUrl: place ? buildMapUrl(place, position) : null,
    listingSide: findListingSide(deal, offer),
    otherSide: otherSide && otherSide.id !== null ? { ...otherSide, name: nameOf(otherSide) } : null,
  }
}

async function findOffer(offerId: number): Promise<JsonRecord> {
  const found = await findListing(offerId)
  return found.ok ? found.value : {}
}

/** Contact of the owner from the deal, else from the listing, else from the user's own account. */
function findListingSide(deal: Deal | undefined, offer: JsonRecord): Contact {
  const id = readId(offer.userId) ?? deal?.ownerId ?? null
  const party = id === null ? undefined : [deal?.buyer, deal?.seller].find(side => side?.id === id)
  const { user } = useAuthStore.getState()
  const own = user !== null && user.id === id ? user : null
  const ownPhone = own && own.phone !== NO_PHONE ? own.phone : ''
  return {
    id,
    name: nameOf({ id, name: party?.name ?? '' }),
    phone: party?.phone || offerContactPhone(offer) || ownPhone,
    email: party?.email || offerContactEmail(offer) || own?.email || '',
  }
}

const nameOf = ({ id, name }: Pick<Contact, 'id' | 'name'>) =>
  name || (id === null ? t('dealroom.visit.calendar.notes.unknown') : t('dealroom.user.numbered', { id }))

/** The geocoder's address if it contains a street, else `text`; and the position. */
async function refinePlace(text: string): Promise<{ place: string; position: Position | null }> {
  const asWritten = { place: text, position: null }
  if (!text) return asWritten
  const [position] = (await withTimeoutOrNull(deviceLocation.geocode(`${text}, Polska`))) ?? []
  if (!position) return asWritten
  const [found] = (await withTimeoutOrNull(deviceLocation.reverseGeocode(position))) ?? []
  const { street, streetNumber, city, district } = found ?? {}
  const line = [[street, streetNumber].filter(Boolean).join(' '), city || district].filter(Boolean).join(', ')
  return { place: street ? line : text, position }
}

function buildMapUrl(place: string, position: Position | null): string {
  const at = position ? `ll=${position.latitude},${position.longitude}&` : ''
  return `${settings.mapSearchUrl}?${at}q=${encodeURIComponent(place)}`
}
