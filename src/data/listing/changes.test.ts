import { renderHook } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { useCatalogue, useOwnListings } from '@/data/catalogue'
import { httpStandIn } from '@/platform/http/standIn'
import { makeSampleOffer } from '@/testing/samples'
import { serve, wait } from '@/testing/screens'

import { findListing, persistMobileOfferUpdate, tellListingChanged, useListing } from '.'

const LISTS = '/api/mobile/v1/offers'
const OWN = `${LISTS}/7`

const offer = (price: number, status = 'ACTIVE') => makeSampleOffer(7, { priceAmount: price, status, userId: 3 })

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: 3 } as never, token: 'key' })
})

test('a changed price shows at once on the map, on the page and among the own listings; an ended one leaves the map', async () => {
  const others = makeSampleOffer(8, {})
  serve({ [LISTS]: { json: { offers: [offer(500_000), others] } }, [OWN]: { json: { offer: offer(500_000) } } })
  const { result } = renderHook(() => ({ map: useCatalogue(), page: useListing(7), own: useOwnListings() }))
  await wait(10)
  const prices = () => {
    const { map, page, own } = result.current
    const listed = [map.data, own.data].map(list => list?.find(({ id }) => id === 7))
    return [listed[0], page.details, listed[1]].map(listing => listing?.price.amount)
  }
  expect(prices()).toEqual([500_000, 500_000, 500_000])

  // The service answers the change, and nothing after it.
  const change = async (saved: object) => {
    serve({ [OWN]: { json: { offer: saved } } })
    await persistMobileOfferUpdate({ offerId: 7, token: 'key', payload: {} })
    serve({})
    await wait(10)
  }
  await change(offer(450_000))
  expect(prices()).toEqual([450_000, 450_000, 450_000])
  await change(offer(450_000, 'SOLD'))
  expect(prices()).toEqual([undefined, 450_000, 450_000])
  expect(result.current.page.details?.closedAs).toBe('SOLD')
})

test('a listing that does not exist is asked for once, and many of them share one look into the lists', async () => {
  serve({ [LISTS]: { json: { offers: [] } }, '/api/offers': { json: [] } })
  const { answer } = httpStandIn
  httpStandIn.answer = request => (/offers\/\d/.test(request.url) ? { status: 404 } : answer(request))
  const look = () => Promise.all([5, 6, 7].map(findListing))
  expect((await look()).map(found => !found.ok && found.kind)).toEqual(['unknownPath', 'unknownPath', 'unknownPath'])
  expect(httpStandIn.requests).toHaveLength(3 * 2 + 2)
  await look()
  expect(httpStandIn.requests).toHaveLength(3 * 2 + 2)
  // Somebody has made it since.
  tellListingChanged(5)
  serve({ '/api/offers/5': { json: offer(1) } })
  expect(await findListing(5)).toMatchObject({ ok: true })
})

test('what only the owner may see never reaches the copy that guests read', async () => {
  const signIn = (isOwner: boolean) =>
    useAuthStore.setState(isOwner ? { user: { id: 3 } as never, token: 'key' } : { user: null, token: null })
  signIn(false)
  serve({ [OWN]: { json: offer(1) } })
  await findListing(7)
  signIn(true)
  serve({ [OWN]: { json: { offer: { ...offer(1), landRegistryNumber: 'WA4M/00012345/6' } } } })
  await persistMobileOfferUpdate({ offerId: 7, token: 'key', payload: {} })
  signIn(false)
  serve({ [OWN]: { json: offer(1) } })
  const found = await findListing(7)
  expect(found.ok && found.value.landRegistryNumber).not.toBe('WA4M/00012345/6')
})
