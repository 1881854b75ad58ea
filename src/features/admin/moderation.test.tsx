import { fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { AdminLegalVerificationModal } from './landRegister/LandRegister'
import { AdminOffersModal } from './listings/Moderation'
import { AdminContentReportsModal } from './reports/Reports'

jest.useFakeTimers()

const PATH = '/api/mobile/v1/admin'
const OFFERS = `${PATH}/offers`

let replies: Replies
beforeEach(() => {
  replies = {}
  fakeResponses(replies)
  useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) })
})

const decisions = () => requestBodies(OFFERS).filter(Boolean)

test('sends a decision once, and disables its buttons until the list has been refetched', async () => {
  const updatedAt = '2025-03-02T10:00:00.000Z'
  const [first, second] = [7, 8].map(id => makeSampleOffer(id, { title: `Dom ${id}`, status: 'PENDING', updatedAt }))
  replies[OFFERS] = { json: { offers: [first, second] } }
  renderScreen(<AdminOffersModal visible onClose={() => {}} />)
  await wait(100)
  expect(screen.getByText('2 oferty czekają na weryfikację')).toBeOnTheScreen()

  let answer = (_: Reply) => {}
  replies[OFFERS] = new Promise<Reply>(resolve => (answer = resolve))
  const accept = screen.getByRole('button', { name: 'Akceptuj: Dom 7' })
  fireEvent.press(accept)
  fireEvent.press(accept)
  await wait(0)
  expect(accept).toBeDisabled()
  expect(decisions()).toEqual([{ offerId: 7, newStatus: 'ACTIVE', seenStatus: 'PENDING', updatedAt }])
  replies[OFFERS] = { json: { offers: [second] } }
  answer({ json: {} })
  await wait(300)
  expect(screen.getByText('1 oferta czeka na weryfikację')).toBeOnTheScreen()
  // The second tap of a double tap finds the next row in the place of the first.
  await press('Akceptuj: Dom 8')
  expect(decisions()).toHaveLength(1)
  await wait(300)

  replies[OFFERS] = { status: 409, json: { message: 'Ta oferta się skończyła.' } }
  await press('Odrzuć: Dom 8')
  expect(screen.getByText('Ta oferta się skończyła.')).toBeOnTheScreen()
  await press('OK')
  expect(screen.getByRole('button', { name: 'Odrzuć: Dom 8' })).toBeEnabled()
})

test('asks for confirmation before archiving a listing with bids or booked visits', async () => {
  replies[OFFERS] = { json: { offers: [makeSampleOffer(7, { title: 'Dom' })] } }
  renderScreen(<AdminOffersModal visible onClose={() => {}} />)
  await press('Aktywne')
  await wait(100)
  // The request for the bookings fails.
  await press('Archiwizuj: Dom')
  await wait(300)
  await press('OK')
  replies['/api/mobile/v1/offers/7/booked'] = { json: { bids: 3, visits: 1 } }
  const archive = async (answer: string) => {
    await press('Archiwizuj: Dom')
    await wait(300)
    expect(screen.getByText(/3 oferty w licytacji i 1 zarezerwowana wizyta/)).toBeOnTheScreen()
    await press(answer)
    await wait(300)
  }
  await archive('Anuluj')
  expect(decisions()).toEqual([])
  await archive('Archiwizuj')
  expect(decisions()).toMatchObject([{ offerId: 7, newStatus: 'ARCHIVED' }])
  await wait(600)
})

test('asks for confirmation before archiving a listing that is reserved for a buyer', async () => {
  replies[OFFERS] = { json: { offers: [makeSampleOffer(7, { title: 'Dom', expiresAt: null })] } }
  replies['/api/mobile/v1/offers/7/booked'] = { json: { bids: 0, visits: 0 } }
  renderScreen(<AdminOffersModal visible onClose={() => {}} />)
  await press('Aktywne')
  await wait(100)
  await press('Archiwizuj: Dom')
  await wait(300)
  expect(screen.getByText(/przepadną: rezerwacja dla kupującego\./)).toBeOnTheScreen()
  await press('Anuluj')
})

test('asks for confirmation before restoring a sold listing', async () => {
  replies[OFFERS] = { json: { offers: [makeSampleOffer(7, { title: 'Dom 7', status: 'ARCHIVED' })] } }
  renderScreen(<AdminOffersModal visible onClose={() => {}} />)
  await wait(100)
  fireEvent.press(screen.getAllByRole('button', { name: 'Zarchiwizowane' })[0]!)
  await wait(100)
  replies[OFFERS] = { status: 409, json: { message: 'Sprzedana.', error_code: 'SOLD' } }
  await press('Przywróć: Dom 7')
  expect(screen.getByText('Ta nieruchomość jest już sprzedana')).toBeOnTheScreen()
  replies[OFFERS] = { json: {} }
  await press('Przywróć')
  await wait(600)
  const decision = { offerId: 7, newStatus: 'ACTIVE', seenStatus: 'ARCHIVED' }
  expect(decisions()).toMatchObject([decision, { ...decision, saleFellThrough: true }])
})

test('a decision about a report sends the edited note, or else the latest one that was loaded', async () => {
  const report = { id: 5, targetType: 'USER', targetId: 9, reporter: { id: 3 }, category: 'NOWA', status: 'PENDING' }
  const reports = (adminNote: string) => ({ json: { reports: [{ ...report, adminNote }], counts: { pending: 1 } } })
  replies[`${PATH}/reports`] = reports('Pierwsza')
  replies[`${PATH}/reports/5`] = { json: {} }
  renderScreen(<AdminContentReportsModal visible onClose={() => {}} />)
  await wait(100)
  const open = () => fireEvent.press(screen.getByText('Użytkownik #9'))
  open()
  // Another administrator has changed the note meanwhile.
  replies[`${PATH}/reports`] = reports('Druga')
  await press('Weź w toku')
  await wait(600)
  expect(screen.queryByRole('button', { name: 'Weź w toku' })).toBeNull()
  open()
  await press('Odrzuć zgłoszenie')
  await wait(600)
  open()
  type('Notatka wewnętrzna / odpowiedź', '')
  await press('Zamknij — podjęto działanie')
  await wait(600)
  expect(requestBodies(`${PATH}/reports/5`)).toEqual([
    { status: 'IN_REVIEW', seenStatus: 'PENDING', adminNote: 'Pierwsza' },
    { status: 'DISMISSED', seenStatus: 'PENDING', adminNote: 'Druga' },
    { status: 'ACTIONED', seenStatus: 'PENDING', adminNote: '' },
  ])
})

test('opens a reported user; rejecting a reported listing fails if its report was closed meanwhile', async () => {
  const about = { reporter: { id: 3 }, category: 'SPAM', status: 'PENDING' }
  const reports = [
    { ...about, id: 5, targetType: 'USER', reportedUser: { id: 9, name: 'Jan Lis', email: 'jan@example.com' } },
    { ...about, id: 6, targetType: 'OFFER', offer: { id: 7, title: 'Dom' } },
  ]
  replies[`${PATH}/reports`] = { json: { reports } }
  replies[OFFERS] = { status: 409, json: { message: 'Ktoś już zajął się tym zgłoszeniem.' } }
  renderScreen(<AdminContentReportsModal visible onClose={() => {}} />)
  await wait(100)
  fireEvent.press(screen.getByText('Dom'))
  replies['/api/mobile/v1/offers/7/booked'] = { json: { bids: 3, visits: 0 } }
  await press('Odrzuć ofertę')
  await wait(300)
  expect(screen.getByText(/Razem z nią przepadną: 3 oferty w licytacji\. Kontynuować/)).toBeOnTheScreen()
  await press('Odrzuć ofertę')
  await wait(600)
  expect(decisions()).toEqual([{ offerId: 7, newStatus: 'REJECTED', reportId: '6', seenReportStatus: 'PENDING' }])
  expect(screen.getByText('Ktoś już zajął się tym zgłoszeniem.')).toBeOnTheScreen()
  expect(requestBodies(`${PATH}/reports/6`)).toEqual([])
  await press('OK')

  fireEvent.press(screen.getByText('Jan Lis'))
  await press('Zobacz użytkownika')
  await wait(100)
  expect(screen.getByText('ID konta')).toBeOnTheScreen()
})

test('requires a comment to reject a land-register check with the reason "other"', async () => {
  const check = { offerId: 4, landRegistryNumber: 'WA4M/00111848/1', submittedAt: 'dziś' }
  replies[`${PATH}/legal-verification`] = { json: { items: [check] } }
  replies[`${PATH}/legal-verification/4/reject`] = { json: { status: 'REJECTED' } }
  renderScreen(<AdminLegalVerificationModal visible onClose={() => {}} />)
  await wait(100)
  await press('Odrzuć')
  await press('Inny powód (zobacz notatkę)')
  await press('Odrzuć weryfikację')
  expect(screen.getByText(/dopisz krótki komentarz/)).toBeOnTheScreen()
  await press('OK')
  expect(fakeHttp.requests.filter(({ method }) => method === 'POST')).toEqual([])
  type('Komentarz dla właściciela (wymagany)', ' Brak lokalu 14A. ')
  await press('Odrzuć weryfikację')
  expect(requestBodies(`${PATH}/legal-verification/4/reject`)).toEqual([
    { reasonCode: 'OTHER', reasonText: 'Brak lokalu 14A.', submittedAt: 'dziś' },
  ])
})
