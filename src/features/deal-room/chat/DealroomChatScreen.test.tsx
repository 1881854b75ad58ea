import { fireEvent, screen } from '@testing-library/react-native'

import { t } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { fakeCalendar } from '@/platform/calendar/fake'
import { documents } from '@/platform/documents'
import { fakeDocuments } from '@/platform/documents/fake'
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { fakeNotifications, notifications } from '@/platform/notifications/fake'
import { BUYER, makeEventText, makeSampleDeal, makeSampleMessage, makeSampleOffer, SELLER } from '@/testing/fixtures'
import { press, renderScreen, requestBodies, type, wait } from '@/testing/renderScreen'
import { OverlayHost } from '@/ui'

import { DealroomChatScreen } from './DealroomChatScreen'

const chat = (params: object) => (
  <DealroomChatScreen navigation={{ goBack: jest.fn() } as never} route={{ params } as never} />
)
const messageField = () => screen.getByLabelText('Napisz wiadomość...')
const isMessages = ({ url }: RecordedRequest) => /\/deals\/\d+\/messages/.test(url)

/** State of the fake service. Tests change it to act as the other side. */
const known = { talk: [] as object[], deal: {}, posted: { json: {} } as Reply | Promise<Reply> }

beforeEach(() => {
  jest.useFakeTimers({ now: Date.UTC(2027, 0, 1) })
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  fakeCalendar.availability = 'unavailable'
  Object.assign(known, { talk: [], deal: {}, posted: { json: {} } })
  fakeHttp.answer = request => {
    if (request.method === 'POST') return known.posted
    if (isMessages(request)) return { json: { messages: known.talk } }
    return request.url.endsWith('/deals') ? { json: { deals: [makeSampleDeal(known.deal)] } } : { status: 404 }
  }
})

test("returns a refused message to its own deal's draft, even if another deal is open by then", async () => {
  const { rerender } = renderScreen(chat({ dealId: 7 }))
  await wait(10)
  let refuse = (_: Reply) => {}
  known.posted = new Promise<Reply>(resolve => (refuse = resolve))
  type('Napisz wiadomość...', ' Dzień dobry ')
  await press('Wyślij')
  expect(screen.getByText('Dzień dobry')).toBeOnTheScreen()
  type('Napisz wiadomość...', 'Halo?')

  rerender(<OverlayHost>{chat({ params: { dealId: '8' } })}</OverlayHost>)
  await wait(10)
  refuse({ status: 422, json: { error: 'Tego nie wyślemy.' } })
  await wait(10)
  expect(screen.getByText('Tego nie wyślemy.')).toBeOnTheScreen()
  await press('OK')
  expect(messageField()).toHaveProp('value', '')

  rerender(<OverlayHost>{chat({ dealId: 7 })}</OverlayHost>)
  await wait(10)
  expect(messageField()).toHaveProp('value', 'Dzień dobry\nHalo?')
})

test("refuses a file above the deal's total size limit, and uploads a smaller one before its message", async () => {
  const MB = 1024 * 1024
  const attachment = { url: '/uploads/plan.pdf', name: 'plan.pdf', size: 50 * MB - 10 }
  known.talk = [makeSampleMessage(1, SELLER, '', { attachment })]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  const file = { uri: 'file:///umowa.pdf', name: 'umowa.pdf', mimeType: 'application/pdf' }
  fakeDocuments.picked = { ...file, size: 11 }
  await press('Dodaj plik')
  expect(screen.getByText(/limit rozmiaru plików/)).toBeOnTheScreen()
  await press('OK')
  fakeDocuments.picked = { ...file, size: 10 }
  await press('Dodaj plik')
  known.posted = { json: { url: '/uploads/u.pdf' } }
  type('Napisz wiadomość...', 'Projekt')
  await press('Wyślij')
  await wait(10)
  const [upload, message] = fakeHttp.requests.filter(({ method }) => method === 'POST').slice(-2)
  expect(upload!.parts!.map(({ name }) => name)).toEqual(['offerId', 'dealId', 'listingId', 'purpose', 'file'])
  const sent = '{"url":"/uploads/u.pdf","name":"umowa.pdf","mimeType":"application/pdf","size":10}'
  expect(JSON.parse(message!.body!)).toEqual({ content: `Projekt\n[[deal_attachment]]${sent}` })
  expect(screen.queryByRole('button', { name: 'Usuń plik' })).toBeNull()
})

test('disables the attachment button while a file is being picked', async () => {
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  let arrive = (_: null) => {}
  jest.spyOn(documents, 'pick').mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  await press('Dodaj plik')
  expect(screen.getByRole('button', { name: 'Dodaj plik' })).toBeDisabled()
  arrive(null)
  await wait(10)
  expect(screen.getByRole('button', { name: 'Dodaj plik' })).toBeEnabled()
})

test('keeps a file in the composer if its upload times out, and sends a text once it is removed', async () => {
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  fakeDocuments.picked = { uri: 'file:///umowa.pdf', name: 'umowa.pdf', mimeType: 'application/pdf', size: 10 }
  await press('Dodaj plik')
  known.posted = new Promise(() => {})
  await press('Wyślij')
  await wait(60_010)
  expect(screen.getByText(/nie odpowiedział na czas/)).toBeOnTheScreen()
  await press('OK')
  await press('Usuń plik')
  known.posted = { json: {} }
  type('Napisz wiadomość...', 'Dzień dobry')
  await press('Wyślij')
  await wait(10)
  expect(requestBodies('/api/mobile/v1/deals/7/messages').filter(Boolean)).toEqual([{ content: 'Dzień dobry' }])
})

test("notifies of each proposal once, and syncs the visit's reminder once the messages have loaded", async () => {
  const price = makeSampleMessage(1, SELLER, makeEventText('BID', 'PROPOSED'), { senderName: 'Jan' })
  known.talk = [price]
  const { answer } = fakeHttp
  fakeHttp.answer = () => 'offline'
  await notifications.schedule({ title: '', body: '', data: { kind: 'presentation-2h', dealId: '7' } }, 60)
  renderScreen(chat({ dealId: 7, title: 'Mieszkanie' }))
  await wait(10)
  expect(fakeNotifications.scheduled).toHaveLength(1)
  fakeHttp.answer = answer
  await wait(2510)
  expect(fakeNotifications.scheduled).toEqual([])
  const bodies = () => fakeNotifications.posted.map(({ content }) => content.body)
  expect(bodies()).toEqual([expect.stringContaining('Jan zaproponował(a) 480')])

  const proposedDate = '2027-01-02T12:00:00.000Z'
  known.talk = [price, makeSampleMessage(2, BUYER, makeEventText('APPOINTMENT', 'ACCEPTED', { proposedDate }))]
  await wait(5010)
  expect(bodies()).toHaveLength(1)
  expect(fakeNotifications.scheduled).toMatchObject([{ content: { data: { kind: 'presentation-2h', dealId: 7 } } }])
  expect(Math.round(fakeNotifications.scheduled[0]!.afterSeconds / 60)).toBe(34 * 60)
})

test("shows the other side's review only once the service has the user's own", async () => {
  const closing = makeSampleMessage(2, SELLER, makeEventText('BID', 'ACCEPTED'), { createdAt: '2026-12-30T10:00:00Z' })
  const review = { dealId: 7, targetId: BUYER, rating: 4, review: 'Polecam' }
  known.deal = { status: 'FINALIZED' }
  known.talk = [closing, makeSampleMessage(3, SELLER, `[[DEAL_REVIEW]]${JSON.stringify(review)}`)]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  expect(screen.queryByText('„Polecam”')).toBeNull()
  expect(fakeNotifications.posted).toMatchObject([{ content: { title: 'Masz nową ocenę' } }])

  fireEvent.press(screen.getByRole('radio', { name: 'Ocena: 5 na 5' }))
  known.posted = { status: 500, json: { error: 'Baza już nie odpowiada.' } }
  const send = async () => {
    await press('Wyślij opinię')
    await press('Wyślij')
    await wait(10)
  }
  await send()
  expect(screen.getByText('Baza już nie odpowiada.')).toBeOnTheScreen()
  await press('OK')
  known.posted = { status: 409, json: { error: 'Ta transakcja ma już Twoją opinię.' } }
  await send()
  expect(screen.getByText('Dziękujemy, Twoja opinia jest już zapisana.')).toBeOnTheScreen()
  expect(screen.getByText('„Polecam”')).toBeOnTheScreen()
})

test('keeps the final confirmation open until the response, even if the chat shows the sale earlier', async () => {
  useAuthStore.setState({ user: { id: SELLER } as never, token: 'abc' })
  const acceptance = makeEventText('BID', 'COUNTERED', { bidId: 2, intent: 'final_acceptance' })
  known.talk = [
    makeSampleMessage(1, SELLER, makeEventText('BID', 'COUNTERED')),
    makeSampleMessage(2, BUYER, acceptance),
  ]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  fireEvent.press(screen.getByRole('button', { name: /^Ostateczna decyzja/ }))
  await press('POTWIERDZAM')
  fireEvent.press(screen.getByRole('checkbox'))
  let respond = (_: Reply) => {}
  known.posted = new Promise(resolve => (respond = resolve))
  await press('ZAMYKAM SPRZEDAŻ')
  known.talk = [...known.talk, makeSampleMessage(3, SELLER, makeEventText('BID', 'ACCEPTED', { bidId: 2 }))]
  known.deal = { status: 'FINALIZED' }
  await wait(16_000)
  expect(screen.getByRole('button', { name: 'ZAMYKAM SPRZEDAŻ' })).toBeBusy()
  respond({ json: {} })
  await wait(1000)
  expect(screen.queryByRole('button', { name: 'ZAMYKAM SPRZEDAŻ' })).toBeNull()
  expect(screen.getByText('Wyślij opinię')).toBeOnTheScreen()
})

test('a finalized deal is read-only after the other side has deleted their account', async () => {
  known.deal = {
    status: 'FINALIZED',
    offer: null,
    offerId: null,
    sellerId: 0,
    seller: { id: 0, name: 'Konto usunięte' },
  }
  known.talk = [makeSampleMessage(1, 0, 'Klucze u sąsiada', { senderName: 'Konto usunięte' })]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  expect(screen.getByText('Klucze u sąsiada')).toBeOnTheScreen()
  expect(screen.getByText('Konto usunięte')).toBeOnTheScreen()
  expect(screen.queryByLabelText('Napisz wiadomość...')).toBeNull()
  expect(screen.queryByText('Wyślij opinię')).toBeNull()
})

test('shows that the deal no longer exists after the other side has deleted it', async () => {
  known.talk = [makeSampleMessage(1, SELLER, 'Dzień dobry')]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  expect(screen.getByText('Dzień dobry')).toBeOnTheScreen()
  fakeHttp.answer = () => ({ status: 404 })
  await wait(2510)
  expect(screen.getByText('Nie ma takiej transakcji')).toBeOnTheScreen()
})

test("shows why the deal's listing has ended", async () => {
  const { answer } = fakeHttp
  const offer = makeSampleOffer(1, { status: 'REJECTED' })
  fakeHttp.answer = request => (/\/offers\/\d+$/.test(request.url) ? { json: { offer } } : answer(request))
  renderScreen(chat({ dealId: 7, offerId: 1 }))
  await wait(10)
  expect(screen.getByText('Oferta odrzucona')).toBeOnTheScreen()
})

test('offers to reserve the home until its buyer can read of it, even if the response was lost', async () => {
  useAuthStore.setState({ user: { id: SELLER } as never, token: 'abc' })
  known.deal = { isReserved: true }
  const visit = { proposedDate: '2026-12-31T10:00:00Z' }
  known.talk = [makeSampleMessage(1, BUYER, makeEventText('APPOINTMENT', 'ACCEPTED', visit))]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  expect(screen.getByRole('button', { name: 'Wycofaj i zarezerwuj' })).toBeOnTheScreen()
  known.talk = [...known.talk, makeSampleMessage(2, SELLER, t('dealroom.chat.reserveWithdraw.chatNote'))]
  await wait(10_000)
  expect(screen.queryByRole('button', { name: 'Wycofaj i zarezerwuj' })).toBeNull()
})

test.each([{ dealId: 'abc' }, { dealId: 0 }, {}])('opens no deal for the route parameters %j', params => {
  renderScreen(chat(params))
  expect(screen.getByText('Nie ma takiej transakcji')).toBeOnTheScreen()
  expect(fakeHttp.requests).toEqual([])
})

test('shows administrators a deal between other users read-only', async () => {
  useAuthStore.setState({ user: { id: 1, role: 'ADMIN' } as never, token: 'abc' })
  known.talk = [
    makeSampleMessage(1, BUYER, 'Czy balkon jest od południa?', { senderName: 'Ewa Kalina' }),
    makeSampleMessage(2, BUYER, makeEventText('BID', 'PROPOSED'), { senderName: 'Ewa Kalina' }),
  ]
  renderScreen(chat({ dealId: 7 }))
  await wait(10)
  expect(screen.getByText('Czy balkon jest od południa?')).toBeOnTheScreen()
  expect(screen.getByText(/^Ewa Kalina — propozycja ceny/)).toBeOnTheScreen()
  expect(screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel)).toEqual(['Wstecz'])
  expect(fakeNotifications.posted).toEqual([])
})
