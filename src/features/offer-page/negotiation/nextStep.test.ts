import { type NegotiationHistoryEntry } from '@/domain/deals'

import { nextStep } from './nextStep'

const BUYER = 4
const entry = (action: string, senderId: number, bidId: number | null = 12) =>
  ({ action, senderId, bidId, amount: 470_000 }) as NegotiationHistoryEntry

test.each([
  ['nothing was said', [], 'propose'],
  ['the own price waits', [entry('COUNTERED', BUYER)], 'waiting'],
  ['the owner proposed', [entry('PROPOSED', 2)], 'answer'],
  ['the proposal has no number', [entry('PROPOSED', 2, null)], 'propose'],
  ['agreed, whoever said so', [entry('PROPOSED', 2), entry('ACCEPTED', BUYER)], 'agreed'],
  ['refused', [entry('PROPOSED', BUYER), entry('REJECTED', 2)], 'propose'],
])('%s: %#', (_, history, kind) => {
  expect(nextStep({ history, idName: 'bidId', viewerId: BUYER }).kind).toBe(kind)
})
