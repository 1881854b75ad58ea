import { useDeferredValue } from 'react'

import { memoizeOne } from '@/core/memo'
import { useMoneyContext } from '@/data/money'
import { type AdvancedFilters, countSearch, type SearchCounts } from '@/domain/search'
import { type AnyColor } from '@/ui'

import { useHomeListings } from '../state/homeListings'
import { useHome } from '../state/homeStore'

/** What the sheet has been told so far. */
export const useDraft = <Value>(select: (draft: AdvancedFilters) => Value): Value =>
  useHome(state => select(state.searchSheet.draft))

/** Rent is blue and sale green; by name, so that texts get a shade that can be read. */
export const useDraftColor = (): AnyColor =>
  useDraft(({ transactionType }) => (transactionType === 'RENT' ? 'info' : 'accent'))

const countsOf = memoizeOne(countSearch)

/** How many listings each choice would leave. They follow a moment later: typing comes first. */
export function useSearchCounts(): SearchCounts {
  const draft = useDeferredValue(useDraft(draft => draft))
  const { others } = useHomeListings()
  const { rate } = useMoneyContext()
  return countsOf(others, draft, rate)
}
