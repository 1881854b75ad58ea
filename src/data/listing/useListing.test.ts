import { renderHook } from '@testing-library/react-native'

import { fakeHttp, type Reply } from '@/platform/http/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, wait } from '@/testing/renderScreen'

import { useListing } from '.'

const OWN = '/api/mobile/v1/offers/7'
const ALL = '/api/mobile/v1/offers'
const OPEN = '/api/offers/7'
const MARKET = '/api/offers'

const offer = (title: string) => makeSampleOffer(7, { title, floor: undefined })

async function load(replies: Record<string, Reply>) {
  fakeResponses(replies)
  const { result } = renderHook(() => useListing(7, { refetchInterval: 30_000 }))
  await wait(10)
  return result
}

beforeEach(() => jest.useFakeTimers())

test("prefers the public record on the first load, and the user's own view on later ones", async () => {
  const result = await load({
    [OWN]: { json: { offer: { ...offer('own'), floor: 3 } } },
    [OPEN]: { json: { data: offer('open') } },
  })
  expect(result.current.details).toMatchObject({ title: 'open', floor: '3' })
  void result.current.reload()
  await wait(10)
  expect(result.current.details).toMatchObject({ title: 'own', floor: '3' })
  // Cached details stay when the service can't be reached.
  fakeResponses({})
  void result.current.reload()
  await wait(10)
  expect(result.current).toMatchObject({ details: { title: 'own' }, failure: null })
  // A listing that the user's own view lacks is looked for elsewhere before it counts as gone.
  const elsewhere = { [OWN]: missing, [ALL]: emptyList, [MARKET]: { json: [] } }
  fakeResponses({ ...elsewhere, [OPEN]: { json: offer('open again') } })
  void result.current.reload()
  await wait(10)
  expect(result.current).toMatchObject({ details: { title: 'open again' }, failure: null })
  fakeResponses({ ...elsewhere, [OPEN]: missing })
  void result.current.reload()
  await wait(10)
  expect(result.current.failure?.kind).toBe('unknownPath')
})

const missing: Reply = { status: 404 }
const emptyList: Reply = { json: { offers: [] } }

test.each<[string, Record<string, Reply>, string]>([
  ['only the public record loads', { [OPEN]: { json: offer('open') } }, 'open'],
  ["only the user's list has it", { [OWN]: missing, [ALL]: { json: { offers: [offer('listed')] } } }, 'listed'],
  ['only the public list has it', { [OPEN]: missing, [MARKET]: { json: [offer('market')] } }, 'market'],
  [
    'every endpoint returns a 404 or an empty list',
    { [OWN]: missing, [ALL]: emptyList, [OPEN]: missing, [MARKET]: { json: [] } },
    'unknownPath',
  ],
  ['one endpoint is unreachable', { [OWN]: missing, [ALL]: emptyList, [MARKET]: { json: [] } }, 'offline'],
  ['the service is unreachable', {}, 'offline'],
])('returns the listing, or why it failed to load, if %s', async (_, replies, outcome) => {
  const { details, failure } = (await load(replies)).current
  expect(details?.title ?? failure?.kind).toBe(outcome)
})

test('reports a missing listing once the connection returns, and then stops polling', async () => {
  const result = await load({})
  fakeResponses({ [OWN]: missing, [ALL]: emptyList, [OPEN]: missing, [MARKET]: { json: [] } })
  await wait(5000)
  expect(result.current.failure?.kind).toBe('unknownPath')
  const asked = fakeHttp.requests.length
  await wait(60_000)
  expect(fakeHttp.requests).toHaveLength(asked)
})
