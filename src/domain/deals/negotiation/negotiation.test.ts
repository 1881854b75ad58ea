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
    "the buyer accepts the owner's price, which the owner has to confirm",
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
    'the buyer accepts a price that they proposed themselves',
    tell([price(BUYER, 'PROPOSED'), price(BUYER, 'COUNTERED', 480_000, { note: 'Akceptuję Twoją cenę.' })]),
    { buyer: { finalAcceptanceRequest: null }, owner: { isOwnerDecisionDue: false } },
  ],
  [
    "the owner accepts the price, but the deal isn't closed yet",
    tell([price(BUYER, 'PROPOSED'), price(SELLER, 'ACCEPTED')]),
    {
      buyer: { isAwaitingOwnerFinal: true, pricePanelState: 'PENDING', agreedPrice: 480_000, phase: 'active' },
      owner: { needsAttention: false },
    },
  ],
  [
    'the deal has an accepted bid, but no message about it',
    tell([price(BUYER, 'PROPOSED')], accepted),
    { buyer: { pricePanelState: 'ACCEPTED', agreedPrice: 0 }, owner: { bidToAnswer: null } },
  ],
  [
    'a visit is agreed, and the owner proposes another price',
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
    'the owner rejects a proposed date',
    tell([visit(BUYER, 'PROPOSED'), visit(SELLER, 'REJECTED')]),
    { buyer: { isWaitingOnOtherAppointment: false }, owner: { appointmentToAnswer: { senderId: BUYER } } },
  ],
  [
    'the owner closes the sale with a sentence, as with older services',
    tell([[SELLER, 'Ostatecznie akceptuję cenę 455 000 PLN i zamykam sprzedaż.']], { status: '' }),
    { buyer: { isFinalized: true, phase: 'finalized', page: { agreedPrice: 455_000 } }, owner: { isFinalized: true } },
  ],
  [
    'the buyer writes that the sale is closed',
    tell([[BUYER, 'Zamykam sprzedaż']], { status: '' }),
    { buyer: { isFinalized: false, phase: 'started' }, owner: { isFinalized: false } },
  ],
  [
    'the owner writes about closing the sale later',
    tell([price(BUYER, 'PROPOSED'), [SELLER, 'Zamykam sprzedaż dopiero w maju']]),
    { buyer: { isFinalized: false, phase: 'started' }, owner: { bidToAnswer: { bidId: 1 }, needsAttention: true } },
  ],
  [
    'another buyer has bought the home',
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
    'the home is listed again after a sale to another buyer',
    tell([], { status: 'SOLD_TO_ANOTHER', hasFallenThrough: true }),
    { buyer: { line: expect.stringContaining('wystawiona ponownie') }, owner: { isSoldToAnother: true } },
  ],
  [
    'the chat has only ordinary messages',
    tell([[SELLER, `Dzień dobry,\n${'x'.repeat(80)}`]], { status: 'ACTIVE' }),
    {
      buyer: { line: expect.stringMatching(/^Jan: „Dzień dobry, x+…”$/) },
      owner: { line: expect.stringMatching(/^Ty: /) },
    },
  ],
])('derives what buyer and owner see if %s', (_, { buyer, owner }, expected) => {
  expect(buyer).toMatchObject(expected.buyer)
  expect(owner).toMatchObject(expected.owner)
})

test('takes whose turn it is from the service, even without messages', () => {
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

test('readUncheckedHistory also returns invalid deal events', () => {
  const odd = makeDealMessage(1, SELLER, makeEventText('BID', 'accept', { amount: 0 }))
  expect(odd.event).toBeNull()
  expect(readUncheckedHistory([odd], 'BID')).toMatchObject([{ action: 'ACCEPT', amount: 0, senderId: SELLER }])
  expect(readUncheckedHistory([odd], 'APPOINTMENT')).toEqual([])
})
