import { fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { httpStandIn, type Reply } from '@/platform/http/standIn'
import { makeSampleOffer } from '@/testing/samples'
import { press, type Replies, sentTo, serve, show, type, wait } from '@/testing/screens'

import { AdminLegalVerificationModal } from './landRegister/LandRegister'
import { AdminOffersModal } from './listings/Moderation'
import { AdminContentReportsModal } from './reports/Reports'

jest.useFakeTimers()

const PATH = '/api/mobile/v1/admin'
const OFFERS = `${PATH}/offers`

let replies: Replies
beforeEach(() => {
  replies = {}
  serve(replies)
  useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) })
})

const decisions = () => sentTo(OFFERS).filter(Boolean)

test('a decision is sent once, and its buttons rest until the list is there anew', async () => {
  const updatedAt = '2025-03-02T10:00:00.000Z'
  const [first, second] = [7, 8].map(id => makeSampleOffer(id, { title: `Dom ${id}`, status: 'PENDING', updatedAt }))
  replies[OFFERS] = { json: { offers: [first, second] } }
  show(<AdminOffersModal visible onClose={() => {}} />)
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
  // The second tap of a double tap finds the same row, not the next.
  expect(accept).toBeDisabled()
  await wait(300)
  expect(screen.getByText('1 oferta czeka na weryfikację')).toBeOnTheScreen()

  replies[OFFERS] = { status: 409, json: { message: 'Ta oferta się skończyła.' } }
  await press('Odrzuć: Dom 8')
  expect(screen.getByText('Ta oferta się skończyła.')).toBeOnTheScreen()
  await press('OK')
  expect(screen.getByRole('button', { name: 'Odrzuć: Dom 8' })).toBeEnabled()
})

test('only an edited note is sent in place of the one that the report has now', async () => {
  const report = { id: 5, targetType: 'USER', targetId: 9, reporter: { id: 3 }, category: 'NOWA', status: 'PENDING' }
  const reports = (adminNote: string) => ({ json: { reports: [{ ...report, adminNote }], counts: { pending: 1 } } })
  replies[`${PATH}/reports`] = reports('Pierwsza')
  replies[`${PATH}/reports/5`] = { json: {} }
  show(<AdminContentReportsModal visible onClose={() => {}} />)
  await wait(100)
  const open = () => fireEvent.press(screen.getByText('Użytkownik #9'))
  open()
  // Somebody else has written meanwhile.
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
  expect(sentTo(`${PATH}/reports/5`)).toEqual([
    { status: 'IN_REVIEW', seenStatus: 'PENDING', adminNote: 'Pierwsza' },
    { status: 'DISMISSED', seenStatus: 'PENDING', adminNote: 'Druga' },
    { status: 'ACTIONED', seenStatus: 'PENDING', adminNote: '' },
  ])
})

test('a land-register check is turned down with a reason in words where the list has none', async () => {
  const check = { offerId: 4, landRegistryNumber: 'WA4M/00111848/1', submittedAt: 'dziś' }
  replies[`${PATH}/legal-verification`] = { json: { items: [check] } }
  replies[`${PATH}/legal-verification/4/reject`] = { json: { status: 'REJECTED' } }
  show(<AdminLegalVerificationModal visible onClose={() => {}} />)
  await wait(100)
  await press('Odrzuć')
  await press('Inny powód (zobacz notatkę)')
  await press('Odrzuć weryfikację')
  expect(screen.getByText(/dopisz krótki komentarz/)).toBeOnTheScreen()
  await press('OK')
  expect(httpStandIn.requests.filter(({ method }) => method === 'POST')).toEqual([])
  type('Komentarz dla właściciela (wymagany)', ' Brak lokalu 14A. ')
  await press('Odrzuć weryfikację')
  expect(sentTo(`${PATH}/legal-verification/4/reject`)).toEqual([
    { reasonCode: 'OTHER', reasonText: 'Brak lokalu 14A.', submittedAt: 'dziś' },
  ])
})
