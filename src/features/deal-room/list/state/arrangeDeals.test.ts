/*
 * Checks the order, grouping and flags of the arranged rows. Both tests arrange the same seven
 * deals and compare a short outline of the result, first without any settings and then with pins,
 * open stacks and a folded section.
 */
import { type DealPhase } from '@/domain/deals'
import { makeDeal } from '@/testing/fixtures'

import { arrangeDeals, type DealRow, type ListedDeal } from './arrangeDeals'

const listed = (id: number, phase: DealPhase, offerId = id, changes: Partial<ListedDeal> = {}): ListedDeal => ({
  deal: makeDeal({ id, offerId }),
  messages: [],
  phase,
  nextVisitIso: null,
  needsAttention: false,
  peerName: undefined,
  cover: null,
  ...changes,
})

const nothing = {
  pinnedIds: [],
  pinnedStacks: { started: [], active: [], finalized: [] },
  folded: { started: false, active: false, finalized: false },
  openStacks: new Set<string>(),
}

/**
 * Listing 50 has deals in two stages: 2 and 4 are started, 3 is active. They must not end up in
 * one stack.
 */
const deals = [
  listed(1, 'started'),
  listed(2, 'started', 50),
  listed(3, 'active', 50),
  listed(4, 'started', 50, { needsAttention: true }),
  listed(5, 'active', 5, { nextVisitIso: '2027-03-02T10:00:00.000Z' }),
  listed(6, 'started', 6, { messages: undefined }),
  listed(7, 'active', 7, { nextVisitIso: '2027-03-01T10:00:00.000Z' }),
]

/** A heading by its section, a card by its deal, a stack by the deals in it. */
const outline = (rows: DealRow[]) =>
  rows.map(row => {
    if (row.kind === 'heading') return `${row.section} ${row.count}${row.needsAttention ? '!' : ''}`
    return row.kind === 'card' ? row.listed.deal.id : row.stack.deals.map(({ deal }) => deal.id)
  })

test('lists upcoming visits first, then each stage, with several deals on one listing as a stack', () => {
  const rows = arrangeDeals(deals, nothing)
  expect(outline(rows)).toEqual(['presentation 2', 7, 5, 'started 4!', 1, [2, 4], 6, 'active 1', 3])
  // Deal 6 is started too, but its messages haven't loaded. Deals 2 and 4 have no cards while
  // their stack is closed.
  expect(rows.filter(row => row.kind === 'card' && row.canDelete).map(({ key }) => key)).toEqual(['deal-1'])
  expect(rows.filter(({ isLast }) => isLast).map(({ key }) => key)).toEqual(['deal-5', 'deal-6', 'deal-3'])
})

test('lists the latest pins first in each stage, and respects open stacks and folded sections', () => {
  const rows = arrangeDeals(deals, {
    pinnedIds: [4, 99, 6, 5],
    pinnedStacks: { ...nothing.pinnedStacks, started: ['offer-50'] },
    folded: { ...nothing.folded, active: true },
    openStacks: new Set(['started:offer-50', 'active:offer-50']),
  })
  // Deal 5 is pinned but stays below 7, whose visit is earlier. Pin 99 matches no deal and changes
  // nothing. The folded stage keeps its heading and count, even though its stack is marked as
  // open.
  expect(outline(rows)).toEqual(['presentation 2', 7, 5, 'started 4!', [4, 2], 4, 2, 6, 1, 'active 1'])
})
