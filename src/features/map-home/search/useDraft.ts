import { useDeferredValue } from 'react'

import { memoizeOne } from '@/core/memo'
import { useMoneyContext } from '@/data/money'
import { type AdvancedFilters, countSearch, type SearchCounts } from '@/domain/search'
import { type AnyColor } from '@/ui'

import { useHomeListings } from '../state/homeListings'
import { useHome } from '../state/homeStore'

/** Reads a value from the search that is being edited in the sheet. */
export const useDraft = <Value>(select: (draft: AdvancedFilters) => Value): Value =>
  useHome(state => select(state.searchSheet.draft))

/** Blue for rent and green for sale. Named colours, so that texts get a readable shade. */
export const useDraftColor = (): AnyColor =>
  useDraft(({ transactionType }) => (transactionType === 'RENT' ? 'info' : 'accent'))

const countsOf = memoizeOne(countSearch)

/** Returns how many listings each choice would leave. Deferred, so that typing stays fast. */
export function useSearchCounts(): SearchCounts {
  const draft = useDeferredValue(useDraft(draft => draft))
  const { others } = useHomeListings()
  const { rate } = useMoneyContext()
  return countsOf(others, draft, rate)
}
