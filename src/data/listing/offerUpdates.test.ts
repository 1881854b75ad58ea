import { renderHook } from '@testing-library/react-native'

import { useCurrentDialog } from '@/core/dialog'
import { fakeHttp, type Reply } from '@/platform/http/fake'

import { extractMobileOfferJson } from './extractMobileOfferJson'
import { archiveOfferAfterSaleClosed, persistMobileOfferUpdate } from './offerUpdates'

function shownDialog() {
  const { result, unmount } = renderHook(useCurrentDialog)
  unmount()
  return result.current?.title
}

const answerInTurn = (...replies: Reply[]) => {
  fakeHttp.answer = () => replies[fakeHttp.requests.length - 1] ?? 'offline'
}
const sent = () =>
  fakeHttp.requests.map(({ method, url, body }) => [method, new URL(url).pathname, JSON.parse(body ?? '')])

const save = (payload: object) => persistMobileOfferUpdate({ offerId: '7', token: 'key', payload: { ...payload } })

test('tries the next endpoint after a 404 or 405', async () => {
  answerInTurn({ status: 404 }, { status: 405 }, { status: 500 })
  expect(await save({ title: 'A' })).toMatchObject({ ok: false, status: 500 })
  expect(sent()).toEqual([
    ['PATCH', '/api/mobile/v1/offers/7', { title: 'A' }],
    ['PUT', '/api/mobile/v1/offers/7', { title: 'A', id: 7 }],
    ['PUT', '/api/mobile/v1/offers', { title: 'A', id: 7 }],
  ])
})

test.each<[Reply, object]>([
  [{ json: { success: false, message: 'x' } }, { ok: false, kind: 'refused', text: 'x' }],
  [{ json: { ok: false } }, { ok: false, kind: 'refused' }],
  [{ status: 204 }, { ok: true, value: null }],
  [{ text: 'OK' }, { ok: true, value: null }],
  [{ json: { offer: { id: 7 } } }, { ok: true, value: { id: 7 } }],
])('an update with the response %j returns %j', async (reply, result) => {
  answerInTurn(reply)
  expect(await save({})).toMatchObject(result)
})

test('refuses an invalid listing id without a request', async () => {
  for (const id of [0, '../8', 1.5]) expect(await save({ id })).toMatchObject({ ok: false, status: 400 })
  expect(fakeHttp.requests).toEqual([])
})

test('extractMobileOfferJson finds the listing in every response format', () => {
  const offer = { id: 7, title: 'A' }
  const answers = [{ offer }, { data: { offer } }, { data: offer }, offer, { data: { title: 'A' } }, 'OK']
  expect(answers.map(extractMobileOfferJson)).toEqual([offer, offer, offer, offer, null, null])
})

test('closes a sold listing with the next status if the service refuses the first', async () => {
  answerInTurn({ status: 400 }, { json: { success: true } })
  expect(await archiveOfferAfterSaleClosed('key', '7')).toBe(true)
  const [archived, sold] = sent().map(([, , body]) => body)
  expect(archived).toEqual({ status: 'ARCHIVED', newStatus: 'ARCHIVED', archivedAt: expect.any(String) })
  expect(sold).toEqual({ status: 'SOLD', newStatus: 'SOLD', soldAt: archived.archivedAt })
  expect(shownDialog()).toBeUndefined()
})

test('shows a dialog and tries no other status if closing a sold listing gets no clear response', async () => {
  expect(await archiveOfferAfterSaleClosed('key', 'x')).toBe(false)
  expect(shownDialog()).toBeUndefined()
  answerInTurn({ status: 504, text: '<html>' })
  expect(await archiveOfferAfterSaleClosed('key', 7)).toBe(false)
  expect(sent()).toHaveLength(1)
  expect(shownDialog()).toBe('Oferta nadal aktywna')
})
