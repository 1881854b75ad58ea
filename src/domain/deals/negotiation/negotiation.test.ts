import { BUYER, makeDeal, makeDealMessage, makeEventText, SELLER } from '@/testing/fixtures'

import {
  buildDealListActivityLine,
  classifyDealPhaseFromMessages,
  dealNeedsAttention,
  deriveNegotiation,
  deriveOfferDealPresentation,
  readDealChat,
  readUncheckedHistory,
} from '..'

type Step = [senderId: number, content: string]

const price = (senderId: number, action: string, amount = 480_000, fields = {}): Step => [
  senderId,
  makeEventText('BID', action, { amount, ...fields }),
]
const visit = (senderId: number, action: string): Step => [senderId, makeEventText('APPOINTMENT', action)]

/** The negotiation after these steps, as each side sees it. */
function tell(steps: Step[], dealFields = {}) {
  const messages = steps.map(([senderId, content], index) => makeDealMessage(index + 1, senderId, content))
  const asSeenBy = (viewerId: number) => {
    const deal = makeDeal(dealFields, viewerId)
    return {
      ...deriveNegotiation({ chat: { messages }, deal, viewerId }),
      phase: classifyDealPhaseFromMessages(messages, deal),
      needsAttention: dealNeedsAttention(deal, messages, viewerId),
      line: buildDealListActivityLine(messages, { deal, viewerId, peerName: deal.counterparty.name }),
      page: deriveOfferDealPresentation(messages, deal),
    }
  }
  return { buyer: asSeenBy(BUYER), owner: asSeenBy(SELLER) }
}

const accepted = { status: 'AGREED', acceptedBidId: 1 }

test.each<[string, ReturnType<typeof tell>, { buyer: object; owner: object }]>([
  [
    'nothing is proposed',
    tell([]),
    {
      buyer: {
        phase: 'started',
        pricePanelState: 'IDLE',
        line: expect.stringContaining('terminu prezentacji (Jan Kowalski)'),
      },
      owner: { needsAttention: false, line: expect.stringContaining('Pierwszy ruch (cena lub termin) wykonuje Anna') },
    },
  ],
  [
    'the buyer proposes a price',
    tell([price(BUYER, 'PROPOSED')]),
    {
      buyer: { isWaitingOnOtherBid: true, bidToAnswer: null, needsAttention: false },
      owner: { bidToAnswer: { bidId: 1, amount: 480_000, senderId: BUYER }, needsAttention: true, phase: 'started' },
    },
  ],
  [
    'the buyer takes the price of the owner, who has the last word',
    tell([price(SELLER, 'COUNTERED'), price(BUYER, 'COUNTERED', 480_000, { note: 'Akceptuję Twoją cenę.' })]),
    {
      buyer: {
        isAwaitingOwnerAsBuyer: true,
        page: {
          agreedPrice: 480_000,
          shouldHideBuyerNegotiationButtons: true,
          priceNegotiation: { tone: 'confirmed' },
        },
      },
      owner: { isOwnerDecisionDue: true, bidToAnswer: null, needsAttention: true },
    },
  ],
  [
    'the same price from the same side is no acceptance',
    tell([price(BUYER, 'PROPOSED'), price(BUYER, 'COUNTERED', 480_000, { note: 'Akceptuję Twoją cenę.' })]),
    { buyer: { finalAcceptanceRequest: null }, owner: { isOwnerDecisionDue: false } },
  ],
  [
    'the price is accepted, and the deal is not yet known to be closed',
    tell([price(BUYER, 'PROPOSED'), price(SELLER, 'ACCEPTED')]),
    {
      buyer: { isAwaitingOwnerFinal: true, pricePanelState: 'PENDING', agreedPrice: 480_000, phase: 'active' },
      owner: { needsAttention: false },
    },
  ],
  [
    'a price is agreed without a message about it',
    tell([price(BUYER, 'PROPOSED')], accepted),
    { buyer: { pricePanelState: 'ACCEPTED', agreedPrice: 0 }, owner: { bidToAnswer: null } },
  ],
  [
    'a visit is agreed, and another price waits',
    tell([visit(BUYER, 'PROPOSED'), visit(SELLER, 'ACCEPTED'), price(SELLER, 'COUNTERED', 455_000)]),
    {
      buyer: {
        appointmentPanelState: 'ACCEPTED',
        appointmentToAnswer: null,
        phase: 'active',
        line: expect.stringMatching(/^Cena: Jan Kowalski proponuje 455\s000 PLN/),
      },
      owner: { isWaitingOnOtherAppointment: false, line: expect.stringContaining('uzgodniono termin') },
    },
  ],
  [
    'a refused date no longer waits',
    tell([visit(BUYER, 'PROPOSED'), visit(SELLER, 'REJECTED')]),
    { buyer: { isWaitingOnOtherAppointment: false }, owner: { appointmentToAnswer: { senderId: BUYER } } },
  ],
  [
    'the owner closes the sale in words, as older services left it to him',
    tell([[SELLER, 'Ostatecznie akceptuję cenę 455 000 PLN i zamykam sprzedaż.']], { status: '' }),
    { buyer: { isFinalized: true, phase: 'finalized', page: { agreedPrice: 455_000 } }, owner: { isFinalized: true } },
  ],
  [
    'the buyer writes the same words',
    tell([[BUYER, 'Zamykam sprzedaż']], { status: '' }),
    { buyer: { isFinalized: false, phase: 'started' }, owner: { isFinalized: false } },
  ],
  [
    'the owner only talks of it',
    tell([price(BUYER, 'PROPOSED'), [SELLER, 'Zamykam sprzedaż dopiero w maju']]),
    { buyer: { isFinalized: false, phase: 'started' }, owner: { bidToAnswer: { bidId: 1 }, needsAttention: true } },
  ],
  [
    'somebody else has bought the home',
    tell([visit(BUYER, 'PROPOSED'), visit(SELLER, 'ACCEPTED'), price(BUYER, 'PROPOSED')], {
      status: 'SOLD_TO_ANOTHER',
    }),
    {
      buyer: {
        isSoldToAnother: true,
        isFinalized: false,
        isWaitingOnOtherBid: false,
        acceptedAppointmentEntry: null,
        line: expect.stringContaining('Nieruchomość sprzedana'),
      },
      owner: { bidToAnswer: null, needsAttention: false, bidEntries: [{ senderId: BUYER }] },
    },
  ],
  [
    'people only talk',
    tell([[SELLER, `Dzień dobry,\n${'x'.repeat(80)}`]], { status: 'ACTIVE' }),
    {
      buyer: { line: expect.stringMatching(/^Jan: „Dzień dobry, x+…”$/) },
      owner: { line: expect.stringMatching(/^Ty: /) },
    },
  ],
])('%s', (_, { buyer, owner }, expected) => {
  expect(buyer).toMatchObject(expected.buyer)
  expect(owner).toMatchObject(expected.owner)
})

test('the service knows whose turn it is, also without a message', () => {
  const negotiation = { waitingOnOther: false, respondToBidId: '77', respondToBidAmount: 450_000 }
  const derive = (change: object) =>
    deriveNegotiation({
      chat: readDealChat({ messages: [], negotiation: { ...negotiation, ...change } })!,
      deal: makeDeal(),
      viewerId: BUYER,
    })
  expect(derive({}).bidToAnswer).toEqual({ bidId: 77, amount: 450_000, senderId: null, mayAccept: true })
  expect(derive({ mayAcceptBid: false }).bidToAnswer).toMatchObject({ mayAccept: false })
  // The chat may know it before the list of deals does.
  expect(derive({ dealStatus: 'SOLD_TO_ANOTHER' })).toMatchObject({ isSoldToAnother: true, bidToAnswer: null })
  expect(derive({ waitingOnOther: true })).toMatchObject({ bidToAnswer: null, isWaitingOnOtherBid: true })
})

test('the page of a listing takes the history unchecked', () => {
  const odd = makeDealMessage(1, SELLER, makeEventText('BID', 'accept', { amount: 0 }))
  expect(odd.event).toBeNull()
  expect(readUncheckedHistory([odd], 'BID')).toMatchObject([{ action: 'ACCEPT', amount: 0, senderId: SELLER }])
  expect(readUncheckedHistory([odd], 'APPOINTMENT')).toEqual([])
})
