import { type ChatAnswer, mergeMessages } from '@/data/chat/mergeMessages'
import { deriveNegotiation, readDealChat } from '@/domain/deals'
import { type Bench, bestOfRounds } from '@/testing/bench'
import { BUYER, makeDeal, makeEventText, makeSampleMessage, SELLER } from '@/testing/fixtures'

const messages = Array.from({ length: 1000 }, (_, index) => {
  const text = index % 20 ? 'Dzień dobry, czy cena obejmuje garaż?' : makeEventText('BID', 'COUNTERED')
  return makeSampleMessage(index + 1, index % 2 ? BUYER : SELLER, text)
})

export const dealChatBenches: Bench[] = [
  {
    name: 'a new message in a deal chat of 1,000: read the answer, work out where both sides stand',
    run: () => {
      const deal = makeDeal()
      const answers = Array.from({ length: 10 }, (_, index) =>
        JSON.stringify({ messages: [...messages, makeSampleMessage(2000 + index, SELLER, 'Tak')], negotiation: {} }),
      )
      let latest: ChatAnswer | undefined
      const read = (text: string) => readDealChat((latest = mergeMessages(latest, JSON.parse(text))))!
      read(answers.at(-1)!)
      return {
        ms: bestOfRounds(round => deriveNegotiation({ chat: read(answers[round]!), deal, viewerId: BUYER })),
        yardstick: 'JSON.parse of the same text',
        yardstickMs: bestOfRounds(round => JSON.parse(answers[round]!)),
      }
    },
  },
]
