/*
 * Turns deals into the flat rows of a list: headings, cards and stacks. `arrangeDeals` sorts first
 * and groups afterwards, so sections and stacks inherit the sorted order. Deals with an upcoming
 * visit leave their stage for a section on top, and the others are grouped by listing within their
 * stage. `listDealsFlat` shares the sorting and the cards, but makes no sections. No function here
 * keeps state or changes its input.
 */
import { type Deal, type DealMessage, type DealPhase, isSoldToAnother } from '@/domain/deals'

import { type useDealListSettings } from './dealListSettings'

/** A deal with the facts for its card. */
export type ListedDeal = {
  deal: Deal
  /** Undefined until they have loaded. */
  messages: readonly DealMessage[] | undefined
  phase: DealPhase
  /** The agreed visit, unless it has begun. */
  nextVisitIso: string | null
  needsAttention: boolean
  /** Name of the other side, if the deal doesn't contain it. */
  peerName: string | undefined
  cover: string | null
}

export type DealSection = 'presentation' | DealPhase

export type DealRow = {
  key: string
  /** Null while there are no sections yet. */
  section: DealSection | null
  /** Last row of its section. */
  isLast: boolean
} & (
  | { kind: 'heading'; section: DealSection; count: number; isFolded: boolean; needsAttention: boolean }
  | { kind: 'card'; listed: ListedDeal; canDelete: boolean }
  | { kind: 'stack'; section: DealPhase; stack: DealStack }
)

/** Several deals on one listing. */
export type DealStack = { key: string; deals: readonly ListedDeal[]; isPinned: boolean; isOpen: boolean }

const PHASES: readonly DealPhase[] = ['started', 'active', 'finalized']

type Arrangement = Pick<ReturnType<typeof useDealListSettings.getState>, 'pinnedIds' | 'pinnedStacks' | 'folded'> & {
  /** Keys from `openStackKey`. */
  openStacks: ReadonlySet<string>
}

/**
 * The stage is part of the key because one listing can have a stack in two stages, and each opens
 * by itself.
 */
const openStackKey = (phase: DealPhase, stackKey: string) => `${phase}:${stackKey}`

/** Groups the deals by stage, below those with an upcoming visit. */
export function arrangeDeals(deals: readonly ListedDeal[], arrangement: Arrangement): DealRow[] {
  const sorted = sortDealsForList(deals, arrangement.pinnedIds)
  const visits = sorted.filter(({ nextVisitIso }) => nextVisitIso !== null)
  const others = sorted.filter(({ nextVisitIso }) => nextVisitIso === null)
  return [
    ...makeSection('presentation', visits, visits.map(toCard('presentation'))),
    ...PHASES.flatMap(phase => {
      const inPhase = others.filter(deal => deal.phase === phase)
      const isFolded = arrangement.folded[phase]
      return makeSection(phase, inPhase, isFolded ? [] : makeStacks(phase, inPhase, arrangement), isFolded)
    }),
  ]
}

/** Rows without sections, until every deal's stage is known. */
export const listDealsFlat = (deals: readonly ListedDeal[], pinnedIds: readonly number[]): DealRow[] =>
  sortDealsForList(deals, pinnedIds).map(toCard(null))

/** The next visit first, then the pinned ones, then the rest in the service's order. */
function sortDealsForList(deals: readonly ListedDeal[], pinnedIds: readonly number[]): readonly ListedDeal[] {
  // With pins [4, 99, 6], deal 4 gets place 0 and deal 6 place 2. Unpinned deals share place 3,
  // behind every pin, and the stable sort leaves them in their given order.
  const places = new Map(pinnedIds.map((id, place) => [id, place]))
  const placeOf = ({ deal }: ListedDeal) => places.get(deal.id) ?? pinnedIds.length
  const visitOf = ({ nextVisitIso }: ListedDeal) => (nextVisitIso === null ? Infinity : Date.parse(nextVisitIso))
  return [...deals].sort((a, b) => {
    const [visitA, visitB] = [visitOf(a), visitOf(b)]
    // The equality check must come first: two deals without a visit would give Infinity -
    // Infinity, which is NaN and no valid order.
    return visitA === visitB ? placeOf(a) - placeOf(b) : visitA - visitB
  })
}

/**
 * The stage depends on the messages, so 'started' permits deletion only once they have loaded.
 * Among the visits and in the flat list, a card can be deleted only if the listing was sold to
 * another.
 */
const toCard =
  (section: DealSection | null) =>
  (listed: ListedDeal): DealRow => ({
    kind: 'card',
    key: `deal-${listed.deal.id}`,
    section,
    listed,
    canDelete: isSoldToAnother(listed.deal.status) || (section === 'started' && listed.messages !== undefined),
    isLast: false,
  })

function makeSection(
  section: DealSection,
  deals: readonly ListedDeal[],
  content: readonly DealRow[],
  isFolded = false,
): DealRow[] {
  // Checks the deals and not the rows, because a folded section has no rows but still needs its
  // heading.
  if (deals.length === 0) return []
  const needsAttention = section !== 'presentation' && deals.some(deal => deal.needsAttention)
  const heading: DealRow = {
    kind: 'heading',
    key: section,
    section,
    count: deals.length,
    isFolded,
    needsAttention,
    isLast: false,
  }
  // The heading moves the content down by one, so the last row's index equals `content.length`. In
  // a folded section that is 0, the heading itself.
  return [heading, ...content].map((row, index) => ({ ...row, isLast: index === content.length }))
}

function makeStacks(phase: DealPhase, deals: readonly ListedDeal[], arrangement: Arrangement): DealRow[] {
  const pinned = arrangement.pinnedStacks[phase]
  // A Map keeps the order of insertion, so a group stands where its first deal stood. A pinned
  // deal thus lifts its whole stack.
  const groups = new Map<string, ListedDeal[]>()
  for (const listed of deals) {
    const key = stackKeyOf(listed.deal)
    groups.set(key, [...(groups.get(key) ?? []), listed])
  }
  // Works like the places of pinned deals. It also moves a listing with a single deal, which shows
  // as a plain card.
  const placeOf = (key: string) => (pinned.includes(key) ? pinned.indexOf(key) : pinned.length)
  const ordered = [...groups].sort(([a], [b]) => placeOf(a) - placeOf(b))
  return ordered.flatMap(([key, group]) => {
    const cards = group.map(toCard(phase))
    if (group.length === 1) return cards
    const isOpen = arrangement.openStacks.has(openStackKey(phase, key))
    const stack = { key, deals: group, isPinned: pinned.includes(key), isOpen }
    const row: DealRow = { kind: 'stack', key: openStackKey(phase, key), section: phase, stack, isLast: false }
    return isOpen ? [row, ...cards] : [row]
  })
}

/**
 * Deals without a listing get a key of their own, or they would all fall into one stack.
 */
const stackKeyOf = ({ id, offerId }: Deal) => (offerId === null ? `single-${id}` : `offer-${offerId}`)
