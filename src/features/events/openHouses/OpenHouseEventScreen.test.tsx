import { fireEvent, screen } from '@testing-library/react-native'

import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { fakeCalendar } from '@/platform/calendar/fake'
import { BUYER } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { OpenHouseEventScreen } from './OpenHouseEventScreen'

const PATH = '/api/mobile/v1/open-house'
const HOUR = 3_600_000

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({ goBack: jest.fn() }),
}))

let replies: Replies
const at = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString()
const slot = (id: number, fields: object = {}) => ({
  id,
  startsAt: at(24 + id),
  endsAt: at(25 + id),
  capacity: 3,
  reservedCount: 0,
  spotsLeft: 3,
  isFull: false,
  myReservation: null,
  reservations: [],
  ...fields,
})
const answer = (fields: object = {}) => ({
  json: {
    success: true,
    event: {
      id: 5,
      offerId: 1,
      title: 'Kawa',
      status: 'PUBLISHED',
      visitMode: 'SLOT_60',
      isHost: false,
      totalSpotsLeft: 6,
      offer: { title: 'Dom', city: 'Łódź' },
      slots: [slot(1), slot(2)],
      ...fields,
    },
  },
})

const navigation = { goBack: jest.fn() }
async function open(params: object = {}) {
  const props = {
    route: { params: { eventId: '5', ...params } },
    navigation,
  } as unknown as RootScreenProps<'OpenHouseEvent'>
  const shown = renderScreen(<OpenHouseEventScreen {...props} />)
  await wait(10)
  return shown
}
const visits = () => screen.getAllByRole('radio')

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  replies = { [`${PATH}/events/5`]: answer() }
  fakeResponses(replies)
})

test('disables a visit that another guest has booked, even if it has spots left', async () => {
  replies[`${PATH}/events/5`] = answer({ slots: [slot(1, { reservedCount: 1, spotsLeft: 2 }), slot(2)] })
  await open()
  expect(visits()[0]).toBeDisabled()
  expect(screen.getByRole('button', { name: 'Wybierz godzinę' })).toBeDisabled()
  fireEvent.press(visits()[1]!)
  expect(screen.getByRole('button', { name: 'Zarezerwuj ten termin' })).toBeEnabled()
  // Another guest books the slot first.
  replies[`${PATH}/events/5`] = answer({ slots: [slot(1), slot(2, { reservedCount: 1 })] })
  await wait(20_000)
  expect(screen.getByRole('button', { name: 'Wybierz godzinę' })).toBeDisabled()
})

test("restores a guest's choice after the sign-in, and finds a reservation whose response was lost", async () => {
  fakeCalendar.availability = 'unavailable'
  await open({ visit: { slotId: 2, guestCount: 2, note: 'Z psem' } })
  expect(visits()[1]).toBeChecked()
  replies[`${PATH}/slots/2/reservations`] = 'offline'
  replies[`${PATH}/events/5`] = answer({ slots: [slot(1), slot(2, { reservedCount: 2, myReservation: { id: 9 } })] })
  await press('Zarezerwuj ten termin')
  await wait(10)
  expect(requestBodies(`${PATH}/slots/2/reservations`)).toEqual([{ guestCount: 2, note: 'Z psem' }])
  expect(screen.getByText('Termin zarezerwowany.')).toBeOnTheScreen()
})

test('shows a dialog after a successful or failed reservation, even without a calendar', async () => {
  fakeCalendar.availability = 'unavailable'
  await open()
  fireEvent.press(visits()[0]!)
  fireEvent.changeText(screen.getByPlaceholderText(/^Notatka/), 'Z psem')
  await press('3')
  await press('Zarezerwuj ten termin')
  expect(screen.getByText(/^Brak połączenia/)).toBeOnTheScreen()
  await press('OK')

  const booked = answer({ slots: [slot(1, { reservedCount: 3, isFull: true, myReservation: { id: 9 } }), slot(2)] })
  replies[`${PATH}/slots/1/reservations`] = booked
  replies[`${PATH}/events/5`] = booked
  await press('Zarezerwuj ten termin')
  await wait(10)
  expect(requestBodies(`${PATH}/slots/1/reservations`).at(-1)).toEqual({ guestCount: 3, note: 'Z psem' })
  expect(screen.getByText('Termin zarezerwowany.')).toBeOnTheScreen()
  await press('OK')
  expect(screen.getByText('Anuluj rezerwację')).toBeOnTheScreen()
})

test('shows the cached event when offline, but an error if it no longer exists', async () => {
  const page = await open()
  const reopen = async () => {
    page.unmount()
    await open()
  }
  replies[`${PATH}/events/5`] = 'offline'
  await reopen()
  expect(visits()).toHaveLength(2)
  replies[`${PATH}/events/5`] = { status: 404, json: { success: false, message: 'Nie ma' } }
  await reopen()
  expect(screen.getByText('Nie udało się wczytać wydarzenia')).toBeOnTheScreen()
})
