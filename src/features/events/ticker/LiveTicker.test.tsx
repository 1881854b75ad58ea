import { act, screen } from '@testing-library/react-native'

import { navigationRef } from '@/core/navigation'
import { press, renderScreen, wait } from '@/testing/renderScreen'

import { useOpenHouseLiveStore } from '../openHouseLive'
import { LiveTicker } from './LiveTicker'
import { buildAuctionLiveMessage } from './messages'
import { useTabBarTickerStore } from './tickerStore'

const auction = { id: 7, offerId: 2, title: 'Loft', city: '', district: '', price: 900_000, bidCount: 0 } as const
const news = { id: 'auc-live-7', tell: () => buildAuctionLiveMessage({ ...auction, currency: 'PLN' }) }

const lines = () => screen.queryAllByRole('button').map(button => String(button.props.accessibilityLabel).split(',')[0])

test('shows news at once but hints a minute apart, and opens their page on a press', async () => {
  jest.useFakeTimers()
  const dispatch = jest.spyOn(navigationRef, 'dispatch').mockImplementation(() => {})
  renderScreen(<LiveTicker isHidden={false} />)
  expect(lines()).toEqual([])
  act(() => useTabBarTickerStore.setState({ counts: { openHouses: 0, auctions: 1 } }))
  expect(lines()).toEqual(['Otwórz Live'])

  // The message stays while the navigation isn't ready.
  const isReady = jest.spyOn(navigationRef, 'isReady').mockReturnValue(false)
  await press(screen.getByRole('button').props.accessibilityLabel as string)
  await wait(1000)
  expect(lines()).toEqual(['Otwórz Live'])
  isReady.mockReturnValue(true)
  await press(screen.getByRole('button').props.accessibilityLabel as string)
  expect(useOpenHouseLiveStore.getState().panelOpen).toBe(true)
  await wait(1000)
  expect(lines()).toEqual([])

  act(() => useTabBarTickerStore.getState().enqueue([news]))
  expect(lines()).toEqual(['Przebij'])
  await press(screen.getByRole('button').props.accessibilityLabel as string)
  expect(dispatch.mock.calls[0]![0]).toMatchObject({ type: 'PUSH', payload: { name: 'AuctionEvent' } })
  await wait(1000)
  expect(lines()).toEqual([])
  await wait(60_000)
  expect(lines()).toEqual(['Sprawdź'])
})
