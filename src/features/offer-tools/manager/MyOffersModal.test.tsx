import { fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { MyOffersModal } from './MyOffersModal'

const LIST = '/api/mobile/v1/offers'

const listed = (status: string) => ({ json: { offers: [makeSampleOffer(7, { title: 'Na Woli', status, userId: 2 })] } })

/** Also finds a tile behind a dialog. */
const isInProgress = (title: string) => screen.queryByText(title, { includeHiddenElements: true }) !== null

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: 2 } as never, token: 'key' })
})

/** Republishes an ended listing, which the service then lists with `statusAfterwards`. */
async function republish(answer: Reply, statusAfterwards: string) {
  const replies: Replies = { [LIST]: listed('EXPIRED'), [`${LIST}/7/activate`]: answer }
  fakeResponses(replies)
  renderScreen(<MyOffersModal visible onClose={() => {}} />)
  await wait(300)
  fireEvent.press(screen.getByRole('tab', { name: 'Zakończone' }))
  await press('Zarządzaj: Na Woli')
  expect(screen.getByRole('button', { name: /^Wycofaj/ })).toBeDisabled()
  replies[LIST] = listed(statusAfterwards)
  await press('Wystaw ponownie na rynek')
  await wait(300)
  await press('OK')
  await wait(300)
}

test("lists a republished listing as active for 30 seconds, even if the service doesn't yet", async () => {
  await republish({ json: { success: true, offer: { id: 7 } } }, 'EXPIRED')
  expect(screen.getByRole('tab', { name: 'Aktywne' })).toBeSelected()
  expect(screen.getByText('Potwierdzamy status oferty…')).toBeOnTheScreen()
  await wait(30_000)
  expect(screen.queryByRole('button', { name: 'Zarządzaj: Na Woli' })).toBeNull()
})

test('opens the tab of pending listings if a republished one needs a review', async () => {
  await republish({ status: 409, json: { error: 'Czeka na sprawdzenie.', error_code: 'IN_REVIEW' } }, 'PENDING')
  expect(screen.getByRole('tab', { name: 'Oczekujące' })).toBeSelected()
  expect(screen.getByRole('button', { name: 'Zarządzaj: Na Woli' })).toBeOnTheScreen()
})

test("reports success after a lost response if the listing's status has changed", async () => {
  const own = { json: { offer: makeSampleOffer(7, { status: 'ACTIVE', userId: 2 }) } }
  const replies: Replies = { [LIST]: listed('EXPIRED'), [`${LIST}/7/activate`]: 'offline', [`${LIST}/7`]: own }
  fakeResponses(replies)
  renderScreen(<MyOffersModal visible onClose={() => {}} />)
  await wait(300)
  fireEvent.press(screen.getByRole('tab', { name: 'Zakończone' }))
  await press('Zarządzaj: Na Woli')
  await press('Wystaw ponownie na rynek')
  await wait(300)
  expect(screen.getByText('Oferta wróciła na rynek')).toBeOnTheScreen()
  replies[LIST] = listed('ACTIVE')
  await press('OK')
  await wait(30_000)
  await press('Zarządzaj: Na Woli')

  const { answer } = fakeHttp
  // The request succeeds, but its response is lost. The listing's status then tells.
  fakeHttp.answer = request => (request.method === 'GET' ? answer(request) : 'offline')
  fireEvent.press(screen.getByRole('button', { name: /^Wycofaj/ }))
  await wait(300)
  replies[`${LIST}/7`] = { json: { offer: makeSampleOffer(7, { status: 'ARCHIVED', userId: 2 }) } }
  await press('Wycofaj')
  await wait(300)
  expect(screen.getByText('Oferta wycofana')).toBeOnTheScreen()
})

test('asks for confirmation before it republishes a sold home', async () => {
  const replies: Replies = {
    [LIST]: listed('ARCHIVED'),
    [`${LIST}/7/activate`]: { status: 409, json: { error: 'Sprzedana.', error_code: 'SOLD' } },
  }
  fakeResponses(replies)
  renderScreen(<MyOffersModal visible onClose={() => {}} />)
  await wait(300)
  fireEvent.press(screen.getByRole('tab', { name: 'Zakończone' }))
  await press('Zarządzaj: Na Woli')
  await press('Wystaw ponownie na rynek')
  await wait(300)
  expect(screen.getByText('Ta nieruchomość jest już sprzedana')).toBeOnTheScreen()
  expect(isInProgress('Wystawianie…')).toBe(false)
  replies[`${LIST}/7/activate`] = { json: { success: true, offer: { id: 7 } } }
  await press('Wystaw ponownie')
  await wait(300)
  expect(screen.getByText('Oferta wróciła na rynek')).toBeOnTheScreen()
  expect(screen.getByText('„Na Woli" jest ponownie publicznie wystawione na 30 dni.')).toBeOnTheScreen()
  expect(requestBodies(`${LIST}/7/activate`)).toEqual([{}, { saleFellThrough: true }])
})

test('names the bookings that a withdrawal cancels, and neither asks nor moves once the user has gone back', async () => {
  let answer = (_reply: Reply) => {}
  fakeResponses({
    [LIST]: listed('ACTIVE'),
    [`${LIST}/7/booked`]: { json: { bids: 0, visits: 2, reservedFor: 'Anna Lis' } },
    [`${LIST}/7`]: new Promise<Reply>(resolve => (answer = resolve)),
  })
  renderScreen(<MyOffersModal visible onClose={() => {}} />)
  await wait(300)
  await press('Zarządzaj: Na Woli')
  fireEvent.press(screen.getByRole('button', { name: /^Wycofaj/ }))
  fireEvent.press(screen.getByRole('button', { name: 'Wstecz' }))
  await wait(300)
  await press('Zarządzaj: Na Woli')
  fireEvent.press(screen.getByRole('button', { name: /^Wycofaj/ }))
  await wait(300)
  expect(screen.getByText('Razem z nią odwołamy:\nrezerwację dla: Anna Lis\nzarezerwowane wizyty: 2')).toBeOnTheScreen()
  expect(isInProgress('Wycofywanie...')).toBe(false)
  await press('Wycofaj')
  expect(isInProgress('Wycofywanie...')).toBe(true)
  await press('Wstecz')
  answer({ json: { success: true } })
  await wait(300)
  await press('OK')
  expect(screen.getByRole('tab', { name: 'Aktywne' })).toBeSelected()
})
