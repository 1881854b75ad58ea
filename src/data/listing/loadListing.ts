import { request, type Result } from '@/core/api'
import { readId } from '@/core/read'
import { type Offer, parseOfferList } from '@/domain/listing'

import { extractMobileOfferJson } from './offerUpdates'

const PATH = '/api/mobile/v1/offers'

type Asking = { token: string | null; signal: AbortSignal }

/** The record as the signed-in user may see it. */
export const loadOwnView = (id: number, asking: Asking): Promise<Result<Offer>> =>
  request(`${PATH}/${id}`, { ...asking, read: extractMobileOfferJson })

/** The user's view of a listing with the public record laid over it. One of the two is enough. */
export async function loadListing(id: number, asking: Asking): Promise<Result<Offer>> {
  const asGuest = { ...asking, token: null }
  const [own, open] = await Promise.all([
    firstFound(
      () => loadOwnView(id, asking),
      () => findInList(`${PATH}?includeAll=true`, id, asking),
    ),
    request(`/api/offers/${id}`, { ...asGuest, read: extractMobileOfferJson }),
  ])
  if (own.ok || open.ok) return { ok: true, value: { ...(own.ok && own.value), ...(open.ok && open.value) } }
  return firstFound(
    () => findInList('/api/offers', id, asGuest),
    async () => open,
    async () => own,
  )
}

const gone: Result<Offer> = { ok: false, kind: 'unknownPath', status: 404 }

/** A listing is gone only when nobody knows it: any other failure may hide it. */
async function firstFound(...ways: (() => Promise<Result<Offer>>)[]): Promise<Result<Offer>> {
  let failure = gone
  for (const ask of ways) {
    const answer = await ask()
    if (answer.ok) return answer
    if (answer.kind !== 'unknownPath') failure = answer
  }
  return failure
}

async function findInList(path: string, id: number, asking: Asking): Promise<Result<Offer>> {
  const answer = await request(path, { ...asking, read: parseOfferList })
  if (!answer.ok) return answer
  const found = answer.value.find(offer => readId(offer.id) === id)
  return found ? { ok: true, value: found } : gone
}
