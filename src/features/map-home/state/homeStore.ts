import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'

import { DEFAULT_LOCALITY_COUNTRY_CODE } from '@/domain/places'
import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS, isAdvancedSearchActive } from '@/domain/search'
import { type MapPoint, type MapType } from '@/platform/map'
import { createPageContext } from '@/ui'

import { createAreaLens } from '../areaPicker/areaLens'
import { type GalleryChoice, WHOLE_GALLERY } from '../gallery/galleryChoice'
import { type FavoritesScope } from '../scopes'

/** The search sheet and what was set in it; it is there again when the sheet is opened anew. */
type SearchSheetState = {
  isOpen: boolean
  draft: AdvancedFilters
  showsExtras: boolean
  listingNumber: string
  /** The listing with that number is being looked for. */
  isLookingUp: boolean
}

/** What the user has chosen on the map screen. What follows from it stands in `HomeListings`. */
type HomeState = {
  /** The half of the favourites view that is shown; null in the radar's tab. */
  scope: FavoritesScope | null
  /** The radar's tab shows the map, or the gallery over it. */
  browseMode: 'RADAR' | 'GALLERY'
  mapType: MapType
  gallery: GalleryChoice
  /** Only the radar's matches are listed. */
  showsMatches: boolean
  /** Those that the user had not seen before this visit. */
  newMatchIds: readonly number[]
  search: AdvancedFilters
  searchSheet: SearchSheetState
  /** An area for the search is being picked on the map. */
  isPickingArea: boolean
  /** Where the user is, as far as we may know. */
  position: MapPoint | null
  /** The marker and card before the user; null for the first one. Lists change, so it is never a place in one. */
  selectedId: number | null
  /** Counts the lists that were put before the user: each is shown from its start. */
  listsShown: number
}

export type HomeStore = ReturnType<typeof createHomeStore>

const closedSheet: SearchSheetState = {
  isOpen: false,
  draft: DEFAULT_ADVANCED_FILTERS,
  showsExtras: false,
  listingNumber: '',
  isLookingUp: false,
}

/** One for each tab of the map screen. */
export function createHomeStore(scope: FavoritesScope | null) {
  const store = createStore<HomeState>()(() => ({
    scope,
    browseMode: 'RADAR',
    mapType: 'standard',
    gallery: WHOLE_GALLERY,
    showsMatches: false,
    newMatchIds: [],
    search: DEFAULT_ADVANCED_FILTERS,
    searchSheet: closedSheet,
    isPickingArea: false,
    position: null,
    selectedId: null,
    listsShown: scope ? 1 : 0,
  }))
  const showList = (change: Partial<HomeState>) =>
    store.setState(({ listsShown }) => ({ ...change, selectedId: null, listsShown: listsShown + 1 }))
  const changeSheet = (change: Partial<SearchSheetState>) =>
    store.setState(({ searchSheet }) => ({ searchSheet: { ...searchSheet, ...change } }))

  return {
    ...store,
    lens: createAreaLens(),
    select: (selectedId: number | null) => store.setState({ selectedId }),
    showScope: (next: FavoritesScope) => {
      if (store.getState().scope !== next) showList({ scope: next })
    },
    showMatches: () => {
      const { scope, search } = store.getState()
      if (scope || isAdvancedSearchActive(search)) return
      // A notification may ask for them while a search is being prepared.
      changeSheet({ isOpen: false })
      showList({ showsMatches: true, browseMode: 'RADAR', isPickingArea: false })
    },
    showMap: () => store.setState({ browseMode: 'RADAR' }),
    showMarket: () => store.setState({ showsMatches: false, selectedId: null }),
    showGallery: () => store.setState({ browseMode: 'GALLERY', showsMatches: false }),
    changeGallery: (change: Partial<GalleryChoice>) =>
      store.setState(({ gallery }) => ({ gallery: { ...gallery, ...change } })),

    changeSheet,
    changeDraft: (change: Partial<AdvancedFilters>) =>
      changeSheet({ draft: { ...store.getState().searchSheet.draft, ...change } }),
    /** Opens the sheet with the search in force, in Poland unless it names another country. */
    editSearch: () => {
      const { search } = store.getState()
      const localityCountryCode = search.localityCountryCode.trim() || DEFAULT_LOCALITY_COUNTRY_CODE
      changeSheet({ isOpen: true, draft: { ...search, localityCountryCode } })
    },
    applySearch: (search: AdvancedFilters) => {
      changeSheet({ isOpen: false, draft: search })
      showList({ search, showsMatches: false, isPickingArea: false })
    },
    /** The sheet makes room for the map, and comes back when no area is picked. */
    pickArea: () => {
      changeSheet({ isOpen: false })
      store.setState({ isPickingArea: true })
    },
    leavePick: () => {
      store.setState({ isPickingArea: false })
      changeSheet({ isOpen: true })
    },
    /** The sheet stays as it is, open or not. */
    resetSearch: () => {
      changeSheet({ ...closedSheet, isOpen: store.getState().searchSheet.isOpen })
      showList({ search: DEFAULT_ADVANCED_FILTERS })
    },
  }
}

/** The gallery lies over the map of the radar's tab. */
export const showsGallery = ({ scope, browseMode }: HomeState): boolean => scope === null && browseMode === 'GALLERY'

/** The matches stand in the way of no search, and can't be put before the user twice. */
export const canShowMatches = ({ scope, showsMatches, search }: HomeState): boolean =>
  scope === null && !showsMatches && !isAdvancedSearchActive(search)

export const [HomeStoreContext, useHomeStore] = createPageContext<HomeStore>('the map screen')

/** A piece of the screen is drawn again only when what it reads here has changed. */
export const useHome = <Value>(select: (state: HomeState) => Value): Value => useStore(useHomeStore(), select)
