import { screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { BUYER } from '@/testing/samples'
import { press, type Replies, serve, show, wait } from '@/testing/screens'

import { sectionToShow } from './liveLists'
import { LivePanel } from './LivePanel'

const OPEN_HOUSES = '/api/mobile/v1/open-house'
const AUCTIONS = '/api/mobile/v1/auction/events'

test.each([
  ['openHouse', 0, 1, 'auction'],
  ['openHouse', undefined, 1, 'openHouse'],
  ['openHouse', 0, undefined, 'openHouse'],
  ['auction', 2, 0, 'openHouse'],
  ['auction', 0, 0, 'auction'],
] as const)('%s with %s open houses and %s auctions shows %s', (chosen, openHouse, auction, shown) =>
  expect(sectionToShow(chosen, { openHouse, auction })).toBe(shown),
)

test('where the user has a place comes first, and a guest is told what he needs for a bid', async () => {
  jest.useFakeTimers()
  const item = (eventId: number, title: string) => ({ id: eventId, eventId, offerId: 1, title, city: 'Łódź' })
  const event = { id: 3, offerId: 1, status: 'PUBLISHED' }
  const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString()
  const auction = {
    id: 7,
    offerId: 1,
    title: 'Dom',
    status: 'LIVE',
    startsAt: inHours(-1),
    effectiveEndsAt: inHours(1),
  }
  const replies: Replies = {
    [`${OPEN_HOUSES}/ticker`]: { json: { items: [item(1, 'A'), item(2, 'B'), item(3, 'C')] } },
    [`${OPEN_HOUSES}/events`]: { json: { reservations: [{ reservationId: 9, event }] } },
    [AUCTIONS]: { json: { events: [{ ...auction, nextMinBid: 500_000, offer: {}, recentBids: [] }] } },
  }
  serve(replies)
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const { unmount } = show(<LivePanel visible onClose={() => {}} />)
  await wait(500)
  expect(screen.getAllByText(/^[ABC]$/).map(({ props }) => props.children)).toEqual(['C', 'A', 'B'])
  unmount()

  useAuthStore.setState({ user: null, token: null })
  replies[`${OPEN_HOUSES}/ticker`] = { json: { items: [] } }
  show(<LivePanel visible onClose={() => {}} />)
  await wait(500)
  await press('Zatwierdź')
  expect(screen.getByText('Zaloguj się, aby licytować.')).toBeOnTheScreen()
})
