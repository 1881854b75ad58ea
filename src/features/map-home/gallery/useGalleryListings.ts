import { useMemo } from 'react'

import { useMoneyContext } from '@/data/money'
import { isOnMap, type MapListing } from '@/domain/listing'
import { isAdvancedSearchActive, prepareSearch } from '@/domain/search'

import { useHomeListings } from '../state/homeListings'
import { useHome } from '../state/homeStore'
import { listGallery } from './listGallery'

/** The listings of all pages, by the search in force and the gallery's own choice. */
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
  // Where the user is matters to one order only; a step sorts nothing else anew.
  const here = choice.sort === 'NEAREST' ? position : null
  return useMemo(() => listGallery(found, choice, rate, here), [found, choice, rate, here])
}
