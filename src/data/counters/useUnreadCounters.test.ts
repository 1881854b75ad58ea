import { renderHook } from '@testing-library/react-native'
import { act } from 'react'

import { useAuthStore } from '@/core/session'
import { useDealChat } from '@/data/deals'
import { fakeHttp } from '@/platform/http/fake'
import { BUYER, makeEventText, makeSampleDeal, makeSampleMessage, makeSampleThread, SELLER } from '@/testing/fixtures'
import { wait } from '@/testing/renderScreen'

import { useUnreadBadgeStore, useUnreadCounters } from '.'

const counts = () => {
  const { unreadDealCount, unreadContactCount } = useUnreadBadgeStore.getState()
  return [unreadDealCount, unreadContactCount]
}

const offer = makeSampleMessage(1, SELLER, makeEventText('BID', 'COUNTERED'))
const answer = makeSampleMessage(2, BUYER, makeEventText('BID', 'COUNTERED'))

test('counts unread messages and deals that need attention, without marking any message as read', async () => {
  jest.useFakeTimers()
  const deals = [
    makeSampleDeal({ id: 1, unread: 3 }),
    makeSampleDeal({ id: 2 }),
    makeSampleDeal({ id: 3, status: 'FINALIZED' }),
    makeSampleDeal({ id: 4, status: 'ARCHIVED', unread: 1 }),
  ]
  let talk = [offer]
  fakeHttp.answer = ({ url }) => {
    if (url.includes('/messages')) return { json: { messages: talk } }
    return { json: url.endsWith('/deals') ? { deals } : { threads: [makeSampleThread({ unread: 2 })] } }
  }
  const { result } = renderHook(() => useUnreadCounters())
  await wait(10)
  expect(counts()).toEqual([0, 0])
  expect(fakeHttp.requests).toEqual([])

  act(() => useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' }))
  await wait(10)
  await wait(10)
  expect(counts()).toEqual([2, 2])
  const asked = fakeHttp.requests.filter(({ url }) => url.includes('/messages')).map(({ url }) => url)
  expect(asked).toEqual([expect.stringMatching(/\/deals\/2\/messages\?state=$/)])
  expect(result.current).toBeUndefined()

  // Messages loaded by the open chat update the counters, too.
  talk = [offer, answer]
  renderHook(() => useDealChat(2))
  await wait(10)
  expect(counts()).toEqual([1, 2])

  act(() => useAuthStore.setState({ user: null, token: null }))
  await wait(10)
  expect(counts()).toEqual([0, 0])
})
