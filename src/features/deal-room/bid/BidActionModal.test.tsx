import { fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { type DealEventEntry, toHistory } from '@/domain/deals'
import { type Reply } from '@/platform/http/fake'
import { BUYER, makeDealMessage, makeEventText, SELLER } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'
import { OverlayHost } from '@/ui'

import { BidActionModal, type BidActionModalProps } from './BidActionModal'

const ACTIONS = '/api/mobile/v1/deals/7/actions'
const MESSAGES = '/api/mobile/v1/deals/7/messages'
const OFFER = '/api/mobile/v1/offers/1'

const offered = makeDealMessage(1, SELLER, makeEventText('BID', 'COUNTERED')) as DealEventEntry
const calls: string[] = []

function open(userId: number, props: Partial<BidActionModalProps>, replies: Replies = {}) {
  jest.useFakeTimers()
  calls.length = 0
  useAuthStore.setState({ user: { id: userId } as never, token: 'abc' })
  const answers: Replies = { [ACTIONS]: { json: {} }, [MESSAGES]: { json: {} }, [OFFER]: { json: {} }, ...replies }
  fakeResponses(answers)
  const handlers = { onDone: () => void calls.push('done'), onClose: () => void calls.push('close') }
  renderScreen(<BidActionModal visible mode="respond" dealId={7} {...handlers} {...props} />)
  return answers
}

test("a buyer accepts the owner's price by a counter-offer of the same amount", async () => {
  open(BUYER, { bidId: 1, initialAmount: 480_000, quickAccept: true, history: toHistory([offered]), offerId: 1 })
  await press('Wyślij')
  await press('Tak')
  const note = 'Akceptuję Twoją cenę. Proszę o ostateczne potwierdzenie sprzedaży.'
  const body = { type: 'BID_RESPOND', bidId: 1, decision: 'COUNTER', counterAmount: 480_000, message: note, note }
  expect(requestBodies(ACTIONS)).toEqual([body])
  expect(requestBodies(OFFER)).toEqual([])
  expect(calls).toEqual(['done', 'close'])
})

test("an owner's acceptance closes the sale and archives the listing, after a second confirmation", async () => {
  const sale = { bidId: 1, initialAmount: 480_000, isListingOwner: true, buyerName: 'Anna Nowak', offerId: 1 }
  open(SELLER, { ...sale, quickAccept: true })
  await press('Wyślij')
  expect(screen.getByText(/^Uzgodniona cena · Anna Nowak 480\s000 PLN/)).toBeOnTheScreen()
  await press('Tak')
  expect(screen.getByText('Uzgodniona cena · Anna Nowak')).toBeOnTheScreen()
  expect(screen.getByRole('button', { name: 'Zamknij sprzedaż' })).toBeDisabled()
  fireEvent.press(screen.getByRole('checkbox'))
  await press('Zamknij sprzedaż')
  await wait(10)
  expect(requestBodies(ACTIONS)).toMatchObject([{ decision: 'ACCEPT', bidId: 1 }])
  expect(requestBodies(MESSAGES)[0]).toEqual({ content: expect.stringMatching(/480\s000 PLN i zamykam sprzedaż/) })
  expect(requestBodies(OFFER)).toMatchObject([{ status: 'ARCHIVED' }])
  expect(calls).toEqual(['done', 'close'])
})

test('keeps a refused price in the field, and shows the reason', async () => {
  const replies = open(BUYER, { mode: 'create' }, { [ACTIONS]: { status: 409, json: { error: 'Oferta zamknięta.' } } })
  const send = () => screen.getByRole('button', { name: 'Wyślij' })
  expect(send()).toBeDisabled()
  type('Twoja propozycja', '3 000 zł')
  fireEvent.press(screen.getByRole('button', { name: /^Zmniejsz kwotę/ }))
  expect(screen.getByLabelText('Twoja propozycja')).toHaveProp('value', '0')
  type('Twoja propozycja', '450000')
  await press('Wyślij')
  await press('Tak')
  expect(screen.getByText('Oferta zamknięta.')).toBeOnTheScreen()
  expect(calls).toEqual([])

  // An empty response (204) means that the action was accepted.
  replies[ACTIONS] = { status: 204 }
  await press('Wyślij')
  await press('Tak')
  expect(requestBodies(ACTIONS)[1]).toEqual({
    type: 'BID_PROPOSE',
    amount: 450_000,
    financing: 'CASH',
    message: '',
    note: '',
  })
  expect(calls).toEqual(['done', 'close'])
})

test('shows a refusal in a dialog of its own if the user has closed the form meanwhile', async () => {
  let refuse = (_: Reply) => {}
  open(BUYER, { mode: 'create' }, { [ACTIONS]: new Promise<Reply>(resolve => (refuse = resolve)) })
  type('Twoja propozycja', '450000')
  await press('Wyślij')
  await press('Tak')
  screen.rerender(<OverlayHost>{null}</OverlayHost>)
  refuse({ status: 409, json: { error: 'Oferta zamknięta.' } })
  await wait(10)
  expect(screen.getByText('Oferta zamknięta.')).toBeOnTheScreen()
})

test("doesn't let users counter their own price", () => {
  open(SELLER, { bidId: 1, initialAmount: 480_000, history: toHistory([offered]) })
  expect(screen.getByText('Czekamy na odpowiedź')).toBeOnTheScreen()
  expect(screen.queryByLabelText('Twoja propozycja')).toBeNull()
  expect(screen.getByRole('button', { name: 'Wyślij' })).toBeDisabled()
})

test("doesn't let users counter a price after another one was accepted", () => {
  const accepted = makeDealMessage(2, SELLER, makeEventText('BID', 'ACCEPTED', { bidId: 2 })) as DealEventEntry
  open(BUYER, { bidId: 1, initialAmount: 480_000, history: toHistory([offered, accepted]) })
  expect(screen.getByText('Cena zaakceptowana')).toBeOnTheScreen()
  expect(screen.getByRole('button', { name: 'Wyślij' })).toBeDisabled()
})
