import { statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'

import { findUser } from '../accounts/store'
import { addMessage, markRead } from '../deals/messages'
import { applyDealAction } from '../deals/negotiation/applyDealAction'
import { type DealRow, addDeal, findDeal } from '../deals/store'
import { type Service } from '../lib/service'
import { DAY, HOUR, iso } from '../lib/time'
import { findListing } from '../listings/store'
import { samplePath } from '../pictures/samplePictures'
import { echoOf } from '../reviews/echo'
import { atHour } from './generators/calendar'
import { samplePdf } from './generators/samplePdf'
import { BUYER } from './people'

/** A message or action, and how many hours ago. Answers are to the latest proposal. */
type Step = [who: 'buyer' | 'seller', hoursAgo: number, what: string | Record<string, unknown>]

interface SampleDeal {
  listingId: number
  buyerId?: number
  /** `price` returns a share of the listing's price. */
  steps?: (price: (share: number) => number) => Step[]
  /** Unread since the last step. */
  isNews?: boolean
  /** For anything that the steps can't do. */
  addRest?: (service: Service, deal: DealRow, now: number) => void
}

const bid = (amount: number, message?: string) => ({ type: 'BID_PROPOSE', amount, financing: 'CREDIT', message })
const counter = (counterAmount: number, message?: string) => ({
  type: 'BID_RESPOND',
  decision: 'COUNTER',
  counterAmount,
  message,
})
const accept = { type: 'BID_RESPOND', decision: 'ACCEPT' }
const visit = (date: number) => ({ type: 'APPOINTMENT_PROPOSE', proposedDate: iso(date) })
const acceptVisit = { type: 'APPOINTMENT_RESPOND', decision: 'ACCEPT', message: 'Termin mi odpowiada.' }

const saleNote = (amount: number) =>
  `Decyzja właściciela: ostatecznie akceptuję cenę ${amount.toLocaleString('pl-PL')} PLN i zamykam sprzedaż. ` +
  'Oferta została wycofana z rynku.'

/** A deal in each phase for the buyer, then some of other users. */
const sampleDeals = (now: number): SampleDeal[] => [
  { listingId: 8 },
  {
    listingId: 15,
    isNews: true,
    steps: price => [
      ['buyer', 6, 'Dzień dobry, mieszkanie bardzo mi odpowiada.'],
      ['buyer', 5, bid(price(0.95), 'Kredyt mam wstępnie przyznany.')],
    ],
  },
  {
    listingId: 1,
    isNews: true,
    steps: price => [
      ['buyer', 30, bid(price(0.92))],
      ['seller', 3, counter(price(0.97), 'Mogę zejść do tej kwoty.')],
    ],
  },
  {
    listingId: 7,
    isNews: true,
    steps: price => [
      ['buyer', 50, bid(price(0.93))],
      ['seller', 27, counter(price(0.98))],
      ['buyer', 2, counter(price(0.98), 'Akceptuję Twoją cenę.')],
    ],
  },
  {
    listingId: 19,
    steps: () => [
      ['buyer', 49, 'Czy mogę zobaczyć mieszkanie po południu?'],
      ['buyer', 48, visit(atHour(now, 2, 17))],
      ['seller', 26, acceptVisit],
    ],
    addRest: addPapers,
  },
  {
    listingId: 6,
    steps: price => [
      ['buyer', 96, visit(atHour(now, -1, 17))],
      ['seller', 90, acceptVisit],
      ['buyer', 80, bid(price(0.94))],
      ['seller', 75, counter(price(0.98))],
    ],
  },
  {
    listingId: 25,
    steps: price => [
      ['buyer', 72, bid(price(0.97))],
      ['seller', 52, accept],
    ],
    // A price is agreed, but the owner hasn't closed the sale yet.
    addRest: ({ db }, { id, listingId }) => {
      db.update('deals', id, { status: 'AGREED' })
      db.update('listings', listingId!, { state: 'ACTIVE' })
    },
  },
  {
    listingId: 43,
    steps: price => [
      ['buyer', 80, bid(price(0.96))],
      ['seller', 25, accept],
      ['seller', 25, saleNote(price(0.96))],
    ],
  },
  {
    listingId: 23,
    steps: price => [
      ['buyer', 22 * 24, bid(price(0.95))],
      ['seller', 20 * 24, accept],
      ['seller', 20 * 24, saleNote(price(0.95))],
    ],
    addRest: addReview,
  },
  { listingId: 1, buyerId: 12, isNews: true, steps: price => [['buyer', 9, bid(price(0.9), 'Płacę gotówką.')]] },
  { listingId: 1, buyerId: 17, isNews: true, steps: () => [['buyer', 4, 'Czy w cenie jest miejsce w garażu?']] },
  { listingId: 41, buyerId: 21, isNews: true, steps: () => [['buyer', 20, visit(atHour(now, 3, 12))]] },
  {
    listingId: 60,
    buyerId: 33,
    steps: price => [
      ['buyer', 60, bid(price(0.93))],
      ['seller', 40, counter(price(0.99))],
    ],
  },
  {
    listingId: 63,
    buyerId: 36,
    steps: () => [
      ['buyer', 130, 'Czy budynek ma windę?'],
      ['seller', 128, 'Tak, od parteru.'],
    ],
  },
]

export function addDeals(service: Service, now: number): void {
  for (const sample of sampleDeals(now)) {
    const deal = play(service, now, sample)
    sample.addRest?.(service, deal, now)
    if (!sample.isNews) for (const userId of [deal.buyerId, deal.sellerId]) markRead(service.db, deal, userId)
  }
}

/** Carries out the steps by the real rules, each at its own time. */
function play(service: Service, now: number, { listingId, buyerId = BUYER, steps }: SampleDeal): DealRow {
  const { db } = service
  const listing = findListing(db, listingId)!
  const people = { buyer: findUser(db, buyerId)!, seller: findUser(db, listing.userId)! }
  const talk = steps?.(share => Math.round((listing.price * share) / 1000) * 1000) ?? []
  const { id } = addDeal(db, listing, buyerId, now - (talk[0]?.[1] ?? 1) * HOUR)
  let proposed = {}
  for (const [who, hoursAgo, what] of talk) {
    const then = serviceAt(service, now - hoursAgo * HOUR)
    const deal = findDeal(db, id)!
    if (typeof what === 'string') addMessage(then, deal, people[who], what)
    else proposed = { ...proposed, ...applyDealAction(then, people[who], deal, { ...proposed, ...what }).event }
  }
  return findDeal(db, id)!
}

const serviceAt = (service: Service, time: number): Service => ({
  ...service,
  // Sample sales mustn't notify anybody or cancel events.
  listingLeft: () => {},
  clock: { ...service.clock, now: () => time },
})

/** A picture in the app's format, and a document with a message. */
function addPapers(service: Service, deal: DealRow, now: number): void {
  const { db, files } = service
  const seller = findUser(db, deal.sellerId)!
  const then = serviceAt(service, now - 25 * HOUR)
  const plan = 'plan-5.webp'
  const { size } = statSync(samplePath(plan))
  const picture = { url: `/uploads/${plan}`, name: 'rzut.webp', mimeType: 'image/webp', size }
  db.insert('dealFiles', { dealId: deal.id, ...picture })
  addMessage(then, deal, seller, `Przesyłam rzut.\n[[deal_attachment]]${JSON.stringify(picture)}`)

  const pdf = samplePdf('Umowa rezerwacyjna: projekt')
  writeFileSync(join(files.folder, 'umowa-rezerwacyjna.pdf'), pdf)
  const fileId = db.insert('dealFiles', {
    dealId: deal.id,
    url: '/uploads/umowa-rezerwacyjna.pdf',
    name: 'Umowa rezerwacyjna.pdf',
    mimeType: 'application/pdf',
    size: pdf.length,
  })
  addMessage(then, deal, seller, 'I projekt umowy do przejrzenia.', fileId)
}

function addReview(service: Service, deal: DealRow, now: number): void {
  const { db } = service
  const createdAt = now - 19 * DAY
  const seller = findUser(db, deal.sellerId)!
  const [rating, comment] = [5, 'Konkretna i życzliwa, wszystko na czas.']
  const review = { dealId: deal.id, reviewerId: seller.id, targetId: deal.buyerId, rating, comment }
  db.insert('reviews', { ...review, createdAt })
  addMessage(serviceAt(service, createdAt), deal, seller, echoOf(review))
}
