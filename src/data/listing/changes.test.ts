import { renderHook } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { useCatalogue, useOwnListings } from '@/data/catalogue'
import { fakeHttp } from '@/platform/http/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, wait } from '@/testing/renderScreen'

import { findListing, invalidateListing, persistMobileOfferUpdate, useListing } from '.'

const LISTS = '/api/mobile/v1/offers'
const OWN = `${LISTS}/7`

const offer = (price: number, status = 'ACTIVE') => makeSampleOffer(7, { priceAmount: price, status, userId: 3 })

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: 3 } as never, token: 'key' })
})

test('updates a changed listing in the catalogue, on its page and among the own listings at once', async () => {
  const others = makeSampleOffer(8, {})
  fakeResponses({ [LISTS]: { json: { offers: [offer(500_000), others] } }, [OWN]: { json: { offer: offer(500_000) } } })
  const { result } = renderHook(() => ({ map: useCatalogue(), page: useListing(7), own: useOwnListings() }))
  await wait(10)
  const prices = () => {
    const { map, page, own } = result.current
    const listed = [map.data, own.data].map(list => list?.find(({ id }) => id === 7))
    return [listed[0], page.details, listed[1]].map(listing => listing?.price.amount)
  }
  expect(prices()).toEqual([500_000, 500_000, 500_000])

  // The service answers this change, but no later request.
  const change = async (saved: object) => {
    fakeResponses({ [OWN]: { json: { offer: saved } } })
    await persistMobileOfferUpdate({ offerId: 7, token: 'key', payload: {} })
    fakeResponses({})
    await wait(10)
  }
  await change(offer(450_000))
  expect(prices()).toEqual([450_000, 450_000, 450_000])
  await change(offer(450_000, 'SOLD'))
  expect(prices()).toEqual([undefined, 450_000, 450_000])
  expect(result.current.page.details?.closedAs).toBe('SOLD')
})

test("caches that a listing doesn't exist, and loads the lists once to search for several", async () => {
  fakeResponses({ [LISTS]: { json: { offers: [] } }, '/api/offers': { json: [] } })
  const { answer } = fakeHttp
  fakeHttp.answer = request => (/offers\/\d/.test(request.url) ? { status: 404 } : answer(request))
  const look = () => Promise.all([5, 6, 7].map(findListing))
  expect((await look()).map(found => !found.ok && found.kind)).toEqual(['unknownPath', 'unknownPath', 'unknownPath'])
  expect(fakeHttp.requests).toHaveLength(3 * 2 + 2)
  await look()
  expect(fakeHttp.requests).toHaveLength(3 * 2 + 2)
  // The listing has been created since.
  invalidateListing(5)
  fakeResponses({ '/api/offers/5': { json: offer(1) } })
  expect(await findListing(5)).toMatchObject({ ok: true })
})

test('keeps fields that only the owner may see out of the record cached for guests', async () => {
  const signIn = (isOwner: boolean) =>
    useAuthStore.setState(isOwner ? { user: { id: 3 } as never, token: 'key' } : { user: null, token: null })
  signIn(false)
  fakeResponses({ [OWN]: { json: offer(1) } })
  await findListing(7)
  signIn(true)
  fakeResponses({ [OWN]: { json: { offer: { ...offer(1), landRegistryNumber: 'WA4M/00012345/6' } } } })
  await persistMobileOfferUpdate({ offerId: 7, token: 'key', payload: {} })
  signIn(false)
  fakeResponses({ [OWN]: { json: offer(1) } })
  const found = await findListing(7)
  expect(found.ok && found.value.landRegistryNumber).not.toBe('WA4M/00012345/6')
})
