import { CommonActions } from '@react-navigation/native'
import { act, fireEvent, screen } from '@testing-library/react-native'
import { Dimensions } from 'react-native'

import { navigate, navigationRef } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { blockUser } from '@/data/blocks'
import { useFloatingChatsLayoutStore } from '@/features/messages'
import { DEFAULT_RADAR_FILTERS, useRadarStore } from '@/features/radar'
import { fakeHttp } from '@/platform/http/fake'
import { fakeLocation } from '@/platform/location/fake'
import { fakeMap } from '@/platform/map/fake'
import { fakeResponses, press, wait } from '@/testing/renderScreen'

import { cards, catalogue, offer, renderMapHome, pressTab } from './renderMapHome'

const selected = () => fakeMap.props.markers?.findIndex(({ zIndex }) => zIndex === 3)
const selectedId = () => fakeMap.props.markers?.[selected()!]?.id
const markerIds = () => fakeMap.props.markers?.map(({ id }) => id)

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: null, token: null })
  fakeLocation.permission = 'denied'
})

test("swiping to a card selects its marker and moves the map, but a scroll by code doesn't", async () => {
  await renderMapHome()
  expect(cards()).toHaveLength(3)
  expect(fakeMap.props.markers?.map(({ title }) => title)).toEqual(['100k', '200k', '300k'])

  fakeMap.pressMarker('3')
  expect(selected()).toBe(2)
  const flights = fakeMap.flights.length
  const row = cards()[0]!
  const restAt = (page: number) => {
    const x = page * (Dimensions.get('window').width * 0.85 + 16)
    fireEvent(row, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x, y: 0 } } })
  }
  restAt(0)
  expect([selected(), fakeMap.flights.length]).toEqual([2, flights])
  fireEvent(row, 'scrollBeginDrag')
  restAt(1)
  expect([selected(), fakeMap.flights.length]).toEqual([1, flights + 1])

  fireEvent(row, 'scrollBeginDrag')
  fakeMap.pressMarker('1')
  restAt(0)
  expect([selected(), fakeMap.flights.length]).toEqual([0, flights + 2])
})

test('keeps a listing selected when the list changes, or selects the next one if it is gone', async () => {
  const replies = { '/api/mobile/v1/offers': { json: catalogue } }
  useAuthStore.setState({ isRadarActive: true })
  await renderMapHome(replies)
  fakeMap.pressMarker('2')
  expect(selected()).toBe(1)
  replies['/api/mobile/v1/offers'] = { json: { offers: [offer(9), ...catalogue.offers] } }
  await wait(30_000)
  expect(fakeMap.props.markers).toHaveLength(4)
  expect(selectedId()).toBe('2')

  replies['/api/mobile/v1/offers'] = { json: { offers: [offer(9), offer(1), offer(3), offer(4)] } }
  await wait(30_000)
  expect(selectedId()).toBe('3')
})

test("sorts the matches by the user's new position, but keeps the selected one", async () => {
  fakeLocation.permission = 'granted'
  useAuthStore.setState({ isRadarActive: true })
  useRadarStore.setState({ applied: { filters: DEFAULT_RADAR_FILTERS, mapBounds: null }, isRestored: true })
  await renderMapHome()
  await press('Pokaż 2 dopasowania Rivezo')
  await wait(500)
  expect(markerIds()).toEqual(['3', '1'])
  fakeMap.pressMarker('3')
  act(() => navigate('OfferDetail', { id: 3 }))
  fakeLocation.position = { latitude: 52.2, longitude: 21 }
  act(() => navigationRef.goBack())
  await wait(500)
  expect([markerIds(), selectedId()]).toEqual([['1', '3'], '3'])
})

const chooseFavorites = async () => {
  await pressTab('Ulubione')
  fireEvent.press(screen.getAllByRole('tab', { name: 'Ulubione' }).at(-1)!)
  await wait(1000)
}

test('keeps cards, selection and map after a visit to a listing; reopening the tab moves the map', async () => {
  fakeLocation.permission = 'granted'
  await renderMapHome()
  for (const heart of screen.getAllByRole('switch')) fireEvent.press(heart)
  await chooseFavorites()
  expect(cards()).toHaveLength(3)
  fireEvent.press(cards()[1]!)
  await wait(500)
  const flights = fakeMap.flights.length
  fakeLocation.position = { latitude: 52.3, longitude: 21 }
  act(() => navigationRef.goBack())
  await wait(1000)
  expect([cards().length, selected(), fakeMap.flights.length]).toEqual([3, 1, flights])

  await pressTab('Profil')
  await pressTab('Radar')
  expect(fakeMap.flights.length).toBeGreaterThan(flights)
})

test('hides favorites of a blocked owner', async () => {
  const offers = [offer(5), offer(6, { userId: 9 })]
  await renderMapHome({ '/api/mobile/v1/offers': { json: { offers } }, '/api/offers/6': { json: offers[1] } })
  for (const heart of screen.getAllByRole('switch')) fireEvent.press(heart)
  act(() => useAuthStore.setState({ user: { id: 77 } as never, token: 'key' }))
  act(() => void blockUser(9))
  await chooseFavorites()
  expect(markerIds()).toEqual(['5'])
})

test('a tapped notification shows the matches once, not whenever the tab is reopened', async () => {
  useAuthStore.setState({ isRadarActive: true })
  useRadarStore.setState({ applied: { filters: DEFAULT_RADAR_FILTERS, mapBounds: null }, isRestored: true })
  await renderMapHome()
  await pressTab('Profil')
  act(() => navigationRef.dispatch(CommonActions.navigate('Radar', { radarFocus: 'matches' })))
  await wait(500)
  expect(cards()).toHaveLength(2)
  await press('Wszystkie')
  await pressTab('Profil')
  await pressTab('Radar')
  expect(cards()).toHaveLength(3)
})

test("the radar's pill shows the matches until the radar is switched off", async () => {
  useAuthStore.setState({ isRadarActive: true })
  const applied = { filters: DEFAULT_RADAR_FILTERS, mapBounds: null }
  useRadarStore.setState({ applied, isRestored: true, seenMatchIds: [] })
  await renderMapHome()
  fireEvent.press(screen.getByRole('button', { name: /Vidi Vazev, Status: LIVE/ }))
  await wait(500)
  expect(cards()).toHaveLength(2)
  expect(screen.getByText(/^2 oferty pasują do Twojej kalibracji · 2 nowe$/)).toBeOnTheScreen()
  for (const isRadarActive of [false, true]) {
    act(() => useAuthStore.setState({ isRadarActive }))
    await wait(500)
    expect(cards()).toHaveLength(3)
  }
  await press('Pokaż 2 dopasowania Rivezo')
  expect(cards()).toHaveLength(2)
})

test("refetches the user's own listings and their verification when the tab is reopened", async () => {
  useAuthStore.setState({ user: { id: 7 } as never, token: 'key' })
  await renderMapHome()
  let own = [offer(4), offer(5), offer(6, { status: 'DRAFT' })]
  let isLegalSafeVerified = false
  fakeHttp.answer = ({ url }) => {
    if (url.endsWith('/legal-verification')) return { json: { isLegalSafeVerified } }
    return { json: { offers: url.endsWith('userId=7') ? own.map(each => ({ ...each, userId: 7 })) : [] } }
  }
  await pressTab('Ulubione')
  expect(cards()).toHaveLength(2)
  expect(screen.queryByLabelText(/zweryfikowana/)).toBeNull()

  await pressTab('Profil')
  own = [offer(4), offer(5, { status: 'SOLD' })]
  isLegalSafeVerified = true
  await pressTab('Ulubione')
  expect(cards()).toHaveLength(1)
  expect(screen.queryByLabelText(/zweryfikowana/)).not.toBeNull()
})

test('moves the chat dock away from the cards in both map tabs, and back in other tabs', async () => {
  await renderMapHome()
  const modes: string[] = []
  for (const tab of ['Ulubione', 'Radar', 'Ulubione', 'Profil']) {
    await pressTab(tab)
    modes.push(useFloatingChatsLayoutStore.getState().anchor.mode)
  }
  expect(modes).toEqual(['radarFilter', 'radarFilter', 'radarFilter', 'default'])
})

test('keeps the same markers if a refetch of the catalogue brings no change or fails', async () => {
  useAuthStore.setState({ isRadarActive: true })
  await renderMapHome()
  const { markers } = fakeMap.props
  const requests = fakeHttp.requests.length
  await wait(30_000)
  expect(fakeHttp.requests.length).toBeGreaterThan(requests)
  expect(fakeMap.props.markers).toBe(markers)
  fakeResponses({})
  await wait(30_000)
  expect(fakeMap.props.markers).toBe(markers)
})

test('shows a retry button if the listings fail to load', async () => {
  await renderMapHome({})
  expect(cards()).toHaveLength(0)
  fakeResponses({ '/api/mobile/v1/offers': { json: catalogue } })
  await press('Spróbuj ponownie')
  await wait(500)
  expect(cards()).toHaveLength(3)
})
