import { NavigationContext } from '@react-navigation/native'
import { renderHook } from '@testing-library/react-native'
import { createElement, type ReactNode } from 'react'

import { useAuthStore } from '@/core/session'
import { createComposer } from '@/data/chat'
import { fakeHttp, type RecordedRequest } from '@/platform/http/fake'
import { BUYER, makeEventText, makeSampleDeal, makeSampleMessage, SELLER } from '@/testing/fixtures'
import { requestBodies, wait } from '@/testing/renderScreen'

import { findOfferDeal, sendDealAction, sendDealFile, sendDealReview, useDealChat, useDeals, useNegotiation } from '.'

const isDealList = ({ url }: RecordedRequest) => url.endsWith('/deals')

test('returns the same negotiation object between polls, and refetches the deal after an accepted price', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const talk = [makeSampleMessage(1, BUYER, makeEventText('BID', 'PROPOSED'))]
  let status = 'INITIATED'
  fakeHttp.answer = request => ({
    json: isDealList(request) ? { deals: [makeSampleDeal({ status })] } : { messages: talk, isTyping: false },
  })
  const { result } = renderHook(() => {
    const deals = useDeals().data
    return useNegotiation(useDealChat(7).data, deals?.[0])
  })
  await wait(10)
  const before = result.current
  expect(before).toMatchObject({ isWaitingOnOtherBid: true, isFinalized: false })
  await wait(5000)
  expect(result.current).toBe(before)
  expect(fakeHttp.requests.filter(isDealList)).toHaveLength(1)

  talk.push(makeSampleMessage(2, SELLER, makeEventText('BID', 'ACCEPTED')))
  status = 'FINALIZED'
  await wait(2510)
  expect(result.current).toMatchObject({ isFinalized: true, agreedPrice: 480_000, isAwaitingOwnerFinal: false })
  expect(result.current.bidEntries[0]).toBe(before.bidEntries[0])
})

test('sends the comment on a bid as message and as note', async () => {
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  fakeHttp.answer = () => ({ status: 200 })
  const sent = await sendDealAction(7, { type: 'BID_RESPOND', bidId: 1, decision: 'ACCEPT', message: 'Zgoda' })
  // An empty response means success.
  expect(sent.ok).toBe(true)
  const body = { type: 'BID_RESPOND', bidId: 1, decision: 'ACCEPT', message: 'Zgoda', note: 'Zgoda' }
  expect(requestBodies('/api/mobile/v1/deals/7/actions')).toEqual([body])
})

test('looks for a proposed price in the chat before a retry, if its response was lost', async () => {
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const propose = () => sendDealAction(7, { type: 'BID_PROPOSE', amount: 480_000, financing: 'CASH', message: '' })
  fakeHttp.answer = () => 'offline'
  expect(await propose()).toMatchObject({ ok: false, kind: 'offline' })

  const messages = [makeSampleMessage(1, BUYER, makeEventText('BID', 'PROPOSED'))]
  fakeHttp.answer = ({ method }) => (method === 'POST' ? { status: 409 } : { json: { messages } })
  expect(await propose()).toMatchObject({ ok: true })
  expect(fakeHttp.requests.filter(({ method }) => method === 'POST')).toHaveLength(1)
})

test('keeps a file in the composer after a lost response, until its message appears in the chat', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const talk: object[] = []
  fakeHttp.answer = ({ method, url }) => {
    if (method === 'GET') return { json: { messages: talk } }
    if (url.includes('upload')) return { json: { url: '/uploads/u.pdf' } }
    // A negotiation step by the same user has no text, either.
    talk.push(makeSampleMessage(1, BUYER, makeEventText('BID', 'PROPOSED')))
    return 'offline'
  }
  renderHook(() => useDealChat(7))
  await wait(10)
  const writing = createComposer()
  const file = { uri: 'file:///u.pdf', name: 'u.pdf', type: 'application/pdf', size: 10 }
  writing.change(7, { file })
  const sent = writing.send(7, caption => sendDealFile(file, { dealId: 7, offerId: 1, caption }))
  await wait(10)
  expect(await sent).toMatchObject({ ok: false, kind: 'offline' })
  writing.change(7, { draft: 'Dzień dobry\n\nWysyłam umowę' })
  await wait(2510)
  expect(writing.get(7).file).toBe(file)

  const [{ content }] = requestBodies('/api/mobile/v1/deals/7/messages').filter(Boolean) as [{ content: string }]
  talk.push(makeSampleMessage(2, BUYER, content))
  await wait(2510)
  expect(writing.get(7)).toMatchObject({ file: null, draft: 'Dzień dobry\n\nWysyłam umowę' })
})

test('a review whose response was lost counts as sent if the chat contains it', async () => {
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const review = { dealId: 7, targetId: SELLER, rating: 5 }
  const messages = [makeSampleMessage(1, BUYER, `[[DEAL_REVIEW]]${JSON.stringify(review)}`)]
  fakeHttp.answer = ({ method }) => (method === 'POST' ? 'offline' : { json: { messages } })
  expect((await sendDealReview(review)).ok).toBe(true)
})

test.each([
  ['the open deal', {}, 7],
  ['no deal if another buyer has bought the home', { status: 'SOLD_TO_ANOTHER' }, null],
  ['no deal if the sold home is listed again', { status: 'FINALIZED', hasFallenThrough: true }, null],
])('findOfferDeal returns %s', async (_, fields, dealId) => {
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  fakeHttp.answer = request => ({
    json: isDealList(request) ? { deals: [makeSampleDeal(fields)] } : { messages: [] },
  })
  expect(await findOfferDeal(1)).toMatchObject({ ok: true, value: dealId && { deal: { id: dealId } } })
})

test('polls a chat behind another page without marking its messages as read', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  fakeHttp.answer = () => ({ json: { messages: [] } })
  const page = { isFocused: () => false, addListener: () => () => {} }
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(NavigationContext, { value: page as never }, children)
  renderHook(() => useDealChat(7), { wrapper })
  await wait(2510)
  expect(fakeHttp.requests.map(({ headers }) => headers['Cache-Control'])).toEqual([undefined, undefined])
})
