import { useMemo } from 'react'

import { useMoneyContext } from '@/data/money'
import { isOnMap, type MapListing } from '@/domain/listing'
import { isAdvancedSearchActive, prepareSearch } from '@/domain/search'

import { useHomeListings } from '../state/homeListings'
import { useHome } from '../state/homeStore'
import { listGallery } from './listGallery'

/** Returns the listings of all pages that match the search and the gallery's own filters. */
export function useGalleryListings(): readonly MapListing[] {
  const { others } = useHomeListings()
  const search = useHome(state => state.search)
  const choice = useHome(state => state.gallery)
  const position = useHome(state => state.position)
  const { rate } = useMoneyContext()
  const found = useMemo(() => {
    const onMap = others.filter(isOnMap)
    return isAdvancedSearchActive(search) ? onMap.filter(prepareSearch(search, rate)) : onMap
  }, [others, search, rate])
  // The position matters only to this order. Otherwise each step of the user would sort the list again.
  const here = choice.sort === 'NEAREST' ? position : null
  return useMemo(() => listGallery(found, choice, rate, here), [found, choice, rate, here])
}
