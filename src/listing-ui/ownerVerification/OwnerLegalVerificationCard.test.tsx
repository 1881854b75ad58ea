import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'

import { queryClient } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { OverlayHost } from '@/ui'

import { OwnerLegalVerificationCard } from './OwnerLegalVerificationCard'

const onStatusChanged = jest.fn()
beforeEach(() => {
  onStatusChanged.mockClear()
  queryClient.clear()
  useAuthStore.setState({ token: 'key', user: normalizeUser({ id: 3, name: 'Anna Nowak' }) })
})

const cardOf = (offerId: number) => (
  <OverlayHost>
    <OwnerLegalVerificationCard
      offerId={offerId}
      initialLandRegistryNumber="WA4N/00012345/6"
      onStatusChanged={onStatusChanged}
    />
  </OverlayHost>
)

const showCard = (reply: Reply) => {
  fakeHttp.answer = () => reply
  render(cardOf(7))
}

test("lets the owner send a request even if the current status couldn't be loaded", async () => {
  showCard('offline')
  fireEvent.press(await screen.findByRole('button', { name: 'Zgłoś KW do weryfikacji' }))
  expect(onStatusChanged).not.toHaveBeenCalled()
  expect(screen.getByLabelText('Numer księgi wieczystej')).toHaveProp('value', 'WA4N/00012345/6')

  fireEvent.press(screen.getByRole('button', { name: 'Wyślij do weryfikacji' }))
  fireEvent.press(await screen.findByRole('button', { name: 'OK' }))
  expect(fakeHttp.requests).toHaveLength(1)

  fakeHttp.answer = () => ({ json: { status: 'PENDING', submittedAt: '2025-03-05T12:00:00Z' } })
  fireEvent.changeText(screen.getByLabelText('Numer mieszkania'), ' 14A ')
  fireEvent.press(screen.getByRole('button', { name: 'Wyślij do weryfikacji' }))
  expect(await screen.findByText('Zgłoszono 5 marca 2025 · czeka na admina')).toBeOnTheScreen()
  expect(JSON.parse(fakeHttp.requests[1]?.body ?? '')).toEqual({
    landRegistryNumber: 'WA4N/00012345/6',
    apartmentNumber: '14A',
    ownerNote: null,
  })
  expect(onStatusChanged).toHaveBeenCalledWith(expect.objectContaining({ status: 'PENDING' }))
})

test('shows why a request was rejected, and keeps the form filled in if sending fails', async () => {
  showCard({
    json: {
      status: 'REJECTED',
      apartmentNumber: '3',
      ownerNote: 'Mam połowę udziałów.',
      rejection: { reasonCode: 'OTHER', reasonText: 'Zły skan' },
    },
  })
  expect(await screen.findByText('„Zły skan”')).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: 'Popraw i wyślij ponownie' }))

  fakeHttp.answer = () => ({ status: 422, json: { message: 'Ten numer już jest.' } })
  fireEvent.press(screen.getByRole('button', { name: 'Wyślij do weryfikacji' }))
  expect(await screen.findByText('Ten numer już jest.')).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: 'OK' }))
  expect(screen.getByLabelText('Numer mieszkania')).toHaveProp('value', '3')
  expect(fakeHttp.requests[1]?.body).toContain('Mam połowę udziałów.')
})

test('closes the form when the listing changes, and ignores late responses for the old one', async () => {
  showCard('offline')
  fireEvent.press(await screen.findByRole('button', { name: 'Zgłoś KW do weryfikacji' }))
  fireEvent.changeText(screen.getByLabelText('Numer mieszkania'), '3')
  let answer = (_reply: Reply) => {}
  fakeHttp.answer = ({ method }) => (method === 'POST' ? new Promise(resolve => (answer = resolve)) : 'offline')
  fireEvent.press(screen.getByRole('button', { name: 'Wyślij do weryfikacji' }))

  screen.rerender(cardOf(8))
  await waitFor(() => expect(screen.queryByLabelText('Numer mieszkania')).toBeNull())
  await act(async () => answer({ json: { status: 'PENDING' } }))
  expect(await screen.findByText('Niezweryfikowano')).toBeOnTheScreen()
})
