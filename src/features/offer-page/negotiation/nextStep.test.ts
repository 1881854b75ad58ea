import { type NegotiationHistoryEntry } from '@/domain/deals'

import { nextStep } from './nextStep'

const BUYER = 4
const entry = (action: string, senderId: number, bidId: number | null = 12) =>
  ({ action, senderId, bidId, amount: 470_000 }) as NegotiationHistoryEntry

test.each([
  ['the buyer can propose if nothing was proposed yet', [], 'propose'],
  ['the buyer waits after their own proposal', [entry('COUNTERED', BUYER)], 'waiting'],
  ["the buyer answers the owner's proposal", [entry('PROPOSED', 2)], 'answer'],
  ["the buyer can propose if the owner's proposal has no id", [entry('PROPOSED', 2, null)], 'propose'],
  ['nothing is left to do once either side has accepted', [entry('PROPOSED', 2), entry('ACCEPTED', BUYER)], 'agreed'],
  ['the buyer can propose again after a rejection', [entry('PROPOSED', BUYER), entry('REJECTED', 2)], 'propose'],
])('%s', (_, history, kind) => {
  expect(nextStep({ history, idName: 'bidId', viewerId: BUYER }).kind).toBe(kind)
})
