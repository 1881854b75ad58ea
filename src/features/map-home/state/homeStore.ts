import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'

import { DEFAULT_LOCALITY_COUNTRY_CODE } from '@/domain/places'
import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS, isAdvancedSearchActive } from '@/domain/search'
import { type MapPoint, type MapType } from '@/platform/map'
import { createPageContext } from '@/ui'

import { createAreaLens } from '../areaPicker/areaLens'
import { type GalleryChoice, WHOLE_GALLERY } from '../gallery/galleryChoice'
import { type FavoritesScope } from '../scopes'

/** The search sheet and its input, which is kept while the sheet is closed. */
type SearchSheetState = {
  isOpen: boolean
  draft: AdvancedFilters
  showsExtras: boolean
  listingNumber: string
  /** The listing with that number is loading. */
  isLookingUp: boolean
}

/** The user's choices on the map screen. `HomeListings` has what follows from them. */
type HomeState = {
  /** The current half of the favorites tab. Null in the radar's tab. */
  scope: FavoritesScope | null
  /** The radar's tab shows the map, or the gallery over it. */
  browseMode: 'RADAR' | 'GALLERY'
  mapType: MapType
  gallery: GalleryChoice
  /** Shows only the radar's matches. */
  showsMatches: boolean
  /** Matches that the user hadn't seen before this visit. */
  newMatchIds: readonly number[]
  search: AdvancedFilters
  searchSheet: SearchSheetState
  /** An area for the search is being picked on the map. */
  isPickingArea: boolean
  /** The user's position. Null if unknown or not permitted. */
  position: MapPoint | null
  /**
   * Id of the listing whose marker and card are selected. Null selects the first one. Not an index, because lists
   * change.
   */
  selectedId: number | null
  /** Counts the lists that were opened, because each one is shown from its start. */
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
      // A tapped notification may ask for the matches while the search sheet is open.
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
    /** Opens the sheet with the current search. The default country is Poland. */
    editSearch: () => {
      const { search } = store.getState()
      const localityCountryCode = search.localityCountryCode.trim() || DEFAULT_LOCALITY_COUNTRY_CODE
      changeSheet({ isOpen: true, draft: { ...search, localityCountryCode } })
    },
    applySearch: (search: AdvancedFilters) => {
      changeSheet({ isOpen: false, draft: search })
      showList({ search, showsMatches: false, isPickingArea: false })
    },
    /** Closes the sheet while an area is being picked on the map. */
    pickArea: () => {
      changeSheet({ isOpen: false })
      store.setState({ isPickingArea: true })
    },
    leavePick: () => {
      store.setState({ isPickingArea: false })
      changeSheet({ isOpen: true })
    },
    /** Leaves the sheet open if it is. */
    resetSearch: () => {
      changeSheet({ ...closedSheet, isOpen: store.getState().searchSheet.isOpen })
      showList({ search: DEFAULT_ADVANCED_FILTERS })
    },
  }
}

/** The gallery lies over the map of the radar's tab. */
export const showsGallery = ({ scope, browseMode }: HomeState): boolean => scope === null && browseMode === 'GALLERY'

/** Matches aren't offered during a search, nor while they are shown already. */
export const canShowMatches = ({ scope, showsMatches, search }: HomeState): boolean =>
  scope === null && !showsMatches && !isAdvancedSearchActive(search)

export const [HomeStoreContext, useHomeStore] = createPageContext<HomeStore>('the map screen')

/** Re-renders a component only when the selected value changes. */
export const useHome = <Value>(select: (state: HomeState) => Value): Value => useStore(useHomeStore(), select)
