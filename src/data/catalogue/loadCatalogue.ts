import { request, type Result } from '@/core/api'
import { isListingClosed, type Listing } from '@/domain/listing'

import { readCatalogue } from './readCatalogue'

const ADDRESSES = [
  { path: '/api/mobile/v1/offers?catalog=1' },
  { path: '/api/mobile/v1/offers' },
  { path: '/api/offers' },
]

/** What is on the market. Whatever is wrong with one address, the next one may know. */
export async function loadCatalogue(): Promise<Result<readonly Listing[]>> {
  const answer = await request(ADDRESSES, {
    isPatient: true,
    triesAll: true,
    // Asks whether the answer of last time still holds, where the patient way would have it sent again.
    headers: { 'Cache-Control': 'max-age=0', Pragma: '' },
    parse: readCatalogue,
    read: listings => listings as readonly Listing[] | null,
  })
  return answer.ok ? { ok: true, value: answer.value.filter(listing => !isListingClosed(listing)) } : answer
}
