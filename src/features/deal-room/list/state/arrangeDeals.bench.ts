/*
 * Times the work behind one change in a long deal list: a standing for each of 100 deals, then the
 * arrangement of all rows. The deals and talks are built before the rounds, and each round
 * replaces one talk.
 */
import { type DealMessage, getDealStanding } from '@/domain/deals'
import { type Bench, bestOfRounds } from '@/testing/bench'
import { BUYER, makeDeal, makeDealMessage, makeEventText, SELLER } from '@/testing/fixtures'

import { arrangeDeals, type ListedDeal } from './arrangeDeals'

const DEALS = 100
const MESSAGES = 60

const makeTalk = (dealId: number): DealMessage[] =>
  Array.from({ length: MESSAGES }, (_, index) => {
    // Indexes 0, 10, 20, 30, 40 and 50 become events, so 6 of the 60 messages are events.
    const text = index % 10 === 0 ? makeEventText('BID', 'COUNTERED') : `Wiadomość ${dealId}: ${'tekst '.repeat(10)}`
    return makeDealMessage(index + 1, index % 2 ? BUYER : SELLER, text)
  })

const arrangement = {
  pinnedIds: [5, 50],
  pinnedStacks: { started: ['offer-3'], active: [], finalized: [] },
  folded: { started: false, active: false, finalized: false },
  openStacks: new Set<string>(),
}

export const dealListBenches: Bench[] = [
  {
    name: 'arrange 100 deals anew when one of them has news',
    run: () => {
      // Listings repeat after 60 deals: deals 1 and 61 share listing 1, which gives 40 pairs and
      // 20 single deals.
      const deals = Array.from({ length: DEALS }, (_, index) => makeDeal({ id: index + 1, offerId: 1 + (index % 60) }))
      const talks = deals.map(({ id }) => makeTalk(id))
      const arrange = (round: number) => {
        // Same messages in a new array, so that a result remembered by array identity can't serve
        // this talk.
        talks[round] = [...talks[round]!]
        const listed = deals.map((deal, index): ListedDeal => {
          const { phase, needsAttention } = getDealStanding(deal, talks[index], BUYER)
          const messages = talks[index]
          return { deal, messages, phase, needsAttention, nextVisitIso: null, peerName: undefined, cover: null }
        })
        return arrangeDeals(listed, arrangement)
      }
      arrange(0)
      return { ms: bestOfRounds(arrange), yardstick: 'one frame', yardstickMs: 16 }
    },
  },
]
