import { callService } from '@/core/api'
import { isRecord } from '@/core/read'

import { type Offer, readId } from '@/domain/listing'

/** What every visitor can see. Never fails: without an answer the list is empty. */
export async function fetchWebOffersArray(): Promise<Offer[]> {
  try {
    const { response, data } = await callService('/api/offers')
    return response.ok && Array.isArray(data) ? data.filter(isRecord) : []
  } catch {
    return []
  }
}

export async function findWebOfferById(id: number): Promise<Offer | null> {
  if (!Number.isFinite(id) || id <= 0) return null
  const offers = await fetchWebOffersArray()
  return offers.find(offer => readId(offer.id) === id) ?? null
}
