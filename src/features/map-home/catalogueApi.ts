import { API_URL, callService, mobileFetch } from '@/core/api'
import { asRecord, isRecord } from '@/core/read'
import { getOfferLifecycleState, isOfferClosed, type Offer, parseOfferList, readId } from '@/domain/listing'
import { findWebOfferById } from '@/data/listing'
import { isOfferLegallyVerified } from '@/domain/verification'
import { LEGAL_VERIFICATION_ENDPOINTS } from '@/data/verification'

import { reuseEqualRecords } from './reuseEqualRecords'

const CATALOGUE_PATHS = ['/api/mobile/v1/offers?catalog=1', '/api/mobile/v1/offers', '/api/offers']

export type CatalogueAnswer = { ok: true; offers: readonly Offer[] } | { ok: false; error: string }

// Catalogues are long and seldom change: the same text isn't read twice, and what didn't change stays the same record.
let latest: { text: string; offers: readonly Offer[] } | undefined

/** What is on the market, without the listings that have ended. */
export async function fetchCatalogue(): Promise<CatalogueAnswer> {
  let error = ''
  for (const path of CATALOGUE_PATHS) {
    try {
      const offers = await readCatalogue(path)
      return { ok: true, offers: offers.filter(offer => !isOfferClosed(offer)) }
    } catch (failure) {
      error = failure instanceof Error ? failure.message : 'network'
    }
  }
  return { ok: false, error: error || 'Brak połączenia z katalogiem ofert' }
}

async function readCatalogue(path: string): Promise<readonly Offer[]> {
  const response = await mobileFetch(API_URL + path)
  if (!response.ok) throw new Error(`HTTP ${response.status}`)
  const text = await response.text()
  if (text !== latest?.text) latest = { text, offers: reuseEqualRecords(latest?.offers ?? [], parseCatalogue(text)) }
  return latest.offers
}

function parseCatalogue(text: string): Offer[] {
  const offers = parseOfferList(parseJson(text))
  if (!offers) throw new Error('Nieprawidłowa odpowiedź serwera (brak listy ofert)')
  return offers
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** The user's listings that are on the market; null without an answer. */
export async function fetchOwnListings(userId: number, token: string): Promise<Offer[] | null> {
  const offers = await fetchOffers(`?includeAll=true&userId=${userId}`, token)
  if (!offers) return null
  return offers.filter(offer => {
    const { isClosed, isPending } = getOfferLifecycleState(offer)
    return !isClosed && !isPending
  })
}

/** Every listing that the viewer may know of, ended ones too; none without an answer. */
export const fetchEveryListing = async (token: string | null): Promise<Offer[]> =>
  (await fetchOffers('?includeAll=true', token)) ?? []

async function fetchOffers(query: string, token: string | null): Promise<Offer[] | null> {
  const answer = await callService(`/api/mobile/v1/offers${query}`, { token }).catch(() => null)
  if (!answer?.response.ok) return null
  const { offers } = asRecord(answer.data)
  return Array.isArray(offers) ? offers.filter(isRecord) : []
}

/** Whoever looks for several listings fetches every listing once and hands them in. */
export async function findOfferById(
  id: number,
  token: string | null,
  everyListing = fetchEveryListing(token),
): Promise<Offer | null> {
  const [listings, single] = await Promise.all([everyListing, fetchSingle(id)])
  return listings.find(offer => readId(offer.id) === id) ?? single ?? findWebOfferById(id)
}

async function fetchSingle(id: number): Promise<Offer | null> {
  const answer = await callService(`/api/offers/${id}`).catch(() => null)
  if (!answer?.response.ok || !isRecord(answer.data)) return null
  const { offer, data, id: ownId } = answer.data
  return [offer, data].find(isRecord) ?? (ownId ? answer.data : null)
}

/** Whether the listing's land-register check is passed; without an answer it isn't. */
export async function fetchIsLegallyVerified(offerId: number, token: string): Promise<boolean> {
  const answer = await callService(LEGAL_VERIFICATION_ENDPOINTS.ownerStatus(offerId), { token }).catch(() => null)
  if (!answer?.response.ok) return false
  return isOfferLegallyVerified(asRecord(answer.data).data ?? answer.data)
}
