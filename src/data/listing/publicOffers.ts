import { request } from '@/core/api'

import { type Listing, readListings } from '@/domain/listing'

/** What every visitor can see. Without an answer the list is empty. */
export async function fetchWebOffersArray(): Promise<Listing[]> {
  const answer = await request('/api/offers', { read: offers => (Array.isArray(offers) ? readListings(offers) : null) })
  return answer.ok ? answer.value : []
}

export async function findWebOfferById(id: number): Promise<Listing | null> {
  const listings = id > 0 ? await fetchWebOffersArray() : []
  return listings.find(listing => listing.id === id) ?? null
}
