import { screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { BUYER } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, wait } from '@/testing/renderScreen'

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
] as const)(
  'with %s chosen, %s open houses and %s auctions, shows the section %s',
  (chosen, openHouse, auction, shown) => expect(sectionToShow(chosen, { openHouse, auction })).toBe(shown),
)

const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000).toISOString()
const auction = (id: number, title: string, fields: object = {}) => ({
  id,
  title,
  offerId: id,
  status: 'LIVE',
  startsAt: inHours(-1),
  effectiveEndsAt: inHours(1),
  nextMinBid: 500_000,
  offer: {},
  recentBids: [],
  ...fields,
})

test('lists open houses with a reservation first, and asks guests to sign in before they bid', async () => {
  jest.useFakeTimers()
  const item = (eventId: number, title: string) => ({ id: eventId, eventId, offerId: 1, title, city: 'Łódź' })
  const event = { id: 3, offerId: 1, status: 'PUBLISHED' }
  const replies: Replies = {
    [`${OPEN_HOUSES}/ticker`]: { json: { items: [item(1, 'A'), item(2, 'B'), item(3, 'C')] } },
    [`${OPEN_HOUSES}/events`]: { json: { reservations: [{ reservationId: 9, event }] } },
    [AUCTIONS]: { json: { events: [auction(7, 'Dom')] } },
  }
  fakeResponses(replies)
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  const { unmount } = renderScreen(<LivePanel visible onClose={() => {}} />)
  await wait(500)
  expect(screen.getAllByText(/^[ABC]$/).map(({ props }) => props.children)).toEqual(['C', 'A', 'B'])
  unmount()

  useAuthStore.setState({ user: null, token: null })
  replies[`${OPEN_HOUSES}/ticker`] = { json: { items: [] } }
  renderScreen(<LivePanel visible onClose={() => {}} />)
  await wait(500)
  await press('Zatwierdź')
  expect(screen.getByText('Zaloguj się, aby licytować.')).toBeOnTheScreen()
})

test('keeps auctions in their places after a refetch, and a cancelled one without its bid field', async () => {
  jest.useFakeTimers()
  const replies: Replies = {
    [`${OPEN_HOUSES}/ticker`]: { json: { items: [] } },
    [AUCTIONS]: { json: { events: [auction(1, 'Dom'), auction(2, 'Loft')] } },
  }
  fakeResponses(replies)
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  renderScreen(<LivePanel visible onClose={() => {}} />)
  await wait(500)
  const titles = () => screen.getAllByText(/^(Dom|Loft|Willa)$/).map(({ props }) => props.children)
  expect(titles()).toEqual(['Dom', 'Loft'])

  replies[AUCTIONS] = { json: { events: [auction(3, 'Willa'), auction(2, 'Loft')] } }
  replies[`${AUCTIONS}/1`] = { json: { event: auction(1, 'Dom', { status: 'CANCELLED', hasBid: true }) } }
  await wait(6000)
  expect(titles()).toEqual(['Dom', 'Loft', 'Willa'])
  expect(screen.getAllByLabelText('Przebij')).toHaveLength(2)
  expect(screen.getByText('Licytacja odwołana. Twoja oferta już nie wiąże.')).toBeOnTheScreen()
})
