import { renderHook } from '@testing-library/react-native'

import { useCurrentDialog } from '@/core/dialog'
import { httpStandIn, type Reply } from '@/platform/http/standIn'

import {
  archiveOfferAfterSaleClosed,
  extractMobileOfferJson,
  isExplicitMobileOfferSaveFailure,
  persistMobileOfferUpdate,
  readMobileOfferResponseBody,
} from './offerUpdates'

function shownDialog() {
  const { result, unmount } = renderHook(useCurrentDialog)
  unmount()
  return result.current?.title
}

const answerInTurn = (...replies: Reply[]) => {
  httpStandIn.answer = () => replies[httpStandIn.requests.length - 1] ?? 'offline'
}
const sent = () =>
  httpStandIn.requests.map(({ method, url, body }) => [method, new URL(url).pathname, JSON.parse(body ?? '')])

async function save(payload: object) {
  const response = await persistMobileOfferUpdate({ offerId: '7', token: 'key', payload: { ...payload } })
  const body = await readMobileOfferResponseBody(response)
  return { status: response.status, body, isFailed: isExplicitMobileOfferSaveFailure(body, response.ok) }
}

test('an unknown road leads on to the next, with the whole listing', async () => {
  answerInTurn({ status: 404 }, { status: 405 }, { status: 500 })
  expect(await save({ title: 'A' })).toEqual({ status: 500, body: {}, isFailed: true })
  expect(sent()).toEqual([
    ['PATCH', '/api/mobile/v1/offers/7', { title: 'A' }],
    ['PUT', '/api/mobile/v1/offers/7', { title: 'A', id: 7 }],
    ['PUT', '/api/mobile/v1/offers', { title: 'A', id: 7 }],
  ])
})

test.each<[Reply, unknown, boolean]>([
  [{ json: { success: false } }, { success: false }, true],
  [{ status: 400, json: { message: 'x' } }, { message: 'x' }, true],
  [{ status: 204 }, {}, false],
  [{ text: 'OK' }, { _raw: 'OK' }, false],
])('%j to a change', async (reply, body, isFailed) => {
  answerInTurn(reply)
  expect(await save({})).toMatchObject({ body, isFailed })
})

test('a listing that no one can have is refused without a request', async () => {
  for (const id of [0, '../8', 1.5]) expect(await save({ id })).toMatchObject({ status: 400, isFailed: true })
  expect(httpStandIn.requests).toEqual([])
})

test('the listing in an answer', () => {
  const offer = { id: 7, title: 'A' }
  const answers = [{ offer }, { data: { offer } }, { data: offer }, offer, { data: { title: 'A' } }, 'OK']
  expect(answers.map(extractMobileOfferJson)).toEqual([offer, offer, offer, offer, null, null])
})

test('after a sale the listing is closed in the first way that works', async () => {
  answerInTurn({ status: 400 }, { json: { success: true } })
  expect(await archiveOfferAfterSaleClosed('key', '7')).toBe(true)
  const [archived, sold] = sent().map(([, , body]) => body)
  expect(archived).toEqual({ status: 'ARCHIVED', newStatus: 'ARCHIVED', archivedAt: expect.any(String) })
  expect(sold).toEqual({ status: 'SOLD', newStatus: 'SOLD', soldAt: archived.archivedAt })
  expect(shownDialog()).toBeUndefined()
})

test('the owner hears when the listing stays on the market', async () => {
  expect(await archiveOfferAfterSaleClosed('key', 'x')).toBe(false)
  expect(shownDialog()).toBeUndefined()
  expect(await archiveOfferAfterSaleClosed('key', 7)).toBe(false)
  expect(shownDialog()).toBe('Oferta nadal aktywna')
})
