import { act, fireEvent, screen } from '@testing-library/react-native'

import { type RootScreenProps } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { AdminRidUrudScreen } from './AdminRidUrudScreen'

jest.useFakeTimers()

const PATH = '/api/mobile/v1/admin/kei-amer'

/** The first one has already been imported. */
const listings = Array.from({ length: 30 }, (_, index) => ({
  keiId: index,
  portalUrl: `https://portal/${index}`,
  address: `Adres ${index}`,
  alreadyImported: index === 0,
}))

let replies: Replies
beforeEach(async () => {
  replies = {
    [`${PATH}/session`]: { json: { loggedIn: true } },
    [`${PATH}/preview`]: { json: { listings: [...listings.slice(0, 2), listings.at(-1)], hasNextPage: true } },
    [`${PATH}/peek`]: { json: { suggestedFloorPlan: true, imageCount: 4 } },
    [`${PATH}/export-stream`]: { text: 'data: {"type":"result"}' },
  }
  fakeResponses(replies)
  act(() => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) }))
  const page = { navigation: { goBack: () => {} } } as unknown as RootScreenProps<'AdminRidUrud'>
  renderScreen(<AdminRidUrudScreen {...page} />)
  await wait(100)
})

const choose = (address: string) => fireEvent.press(screen.getByRole('checkbox', { name: address }))

test('selects at most 25 listings, and sends the chosen user, commission and floor plans with them', async () => {
  replies[`${PATH}/preview`] = { json: { listings } }
  type('Liczba najnowszych ogłoszeń', '40')
  await press('Wybierz najnowsze')
  expect(screen.getByRole('button', { name: 'Importuj (25)' })).toBeOnTheScreen()
  choose('Adres 29')
  await wait(0)
  expect(screen.getByText('Możesz wybrać maksymalnie 25 ogłoszeń.')).toBeOnTheScreen()
  await press('OK')

  fireEvent.press(screen.getByRole('switch', { name: 'Zapisz jako rzut' }))
  type('Prowizja %', '2,5')
  type('ID użytkownika', '')
  await press('Importuj (25)')
  await press('OK')
  expect(requestBodies(`${PATH}/export-stream`)).toEqual([])

  type('ID użytkownika', '7')
  await press('Importuj (25)')
  const [request] = requestBodies(`${PATH}/export-stream`) as [{ floorPlanOverrides: object }]
  expect(request).toMatchObject({ targetUserId: 7, agentCommissionPercent: 2.5 })
  expect(Object.values(request.floorPlanOverrides)).toEqual([false, ...Array<boolean>(24).fill(true)])
  await press('Zamknij')
  expect(screen.getByRole('button', { name: 'Importuj (0)' })).toBeOnTheScreen()
})

test('clears the selection when a filter changes, even while the newest listings are loading', async () => {
  choose('Adres 1')
  let answer = () => {}
  replies[`${PATH}/preview`] = new Promise(resolve => (answer = () => resolve({ json: { listings } })))
  await press('Wybierz najnowsze')
  fireEvent.press(screen.getByRole('radio', { name: 'Wynajem' }))
  answer()
  await wait(0)
  expect(screen.getByRole('button', { name: 'Importuj (0)' })).toBeOnTheScreen()
})

test('keeps the current page if another one fails to load, and retries on the next press', async () => {
  const first = replies[`${PATH}/preview`]!
  replies[`${PATH}/preview`] = { status: 500, json: { message: 'Panel nie odpowiada.' } }
  await press('2')
  expect(screen.getByText('Panel nie odpowiada.')).toBeOnTheScreen()
  expect(screen.getByRole('checkbox', { name: 'Adres 1' })).toBeOnTheScreen()
  replies[`${PATH}/preview`] = first
  await press('2')
  expect(screen.queryByText('Panel nie odpowiada.')).toBeNull()
})

test('deselects the listings that a failed import had already imported', async () => {
  choose('Adres 1')
  choose('Adres 29')
  replies[`${PATH}/export-stream`] = { text: 'data: {"type":"error","message":"Przerwany."}' }
  replies[`${PATH}/preview`] = { json: { listings: [{ ...listings[1], alreadyImported: true }, listings.at(-1)] } }
  await press('Importuj (2)')
  await press('Zamknij')
  await press('Importuj (2)')
  await press('OK')
  expect(screen.getByRole('button', { name: 'Importuj (1)' })).toBeOnTheScreen()
})
