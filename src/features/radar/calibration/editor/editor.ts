import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'

import { type TransactionType } from '@/domain/listing'
import { RADAR_TOP_PRICE } from '@/domain/radarScore'
import { haptic } from '@/platform/haptics'
import { createPageContext } from '@/ui'

import { dealColor } from '../../controls/dealColor'
import { type ScrubRange } from '../../controls/useScrub'
import { type Change, DEFAULT_RADAR_FILTERS, type RadarFilters } from '../../matching/filters'

/** What can be chosen, in PLN. */
export const PRICE_RANGES: Record<TransactionType, ScrubRange> = {
  SELL: { min: 50_000, max: RADAR_TOP_PRICE.SELL, step: 10_000 },
  RENT: { min: 500, max: RADAR_TOP_PRICE.RENT, step: 50 },
}

/** Another kind of deal has other prices. */
function withPriceInRange(filters: RadarFilters): RadarFilters {
  const { min, max } = PRICE_RANGES[filters.transactionType]
  const maxPrice = Math.min(max, Math.max(min, filters.maxPrice))
  return maxPrice === filters.maxPrice ? filters : { ...filters, maxPrice }
}

export type Editor = ReturnType<typeof createEditor>

/** The working copy of a calibration. Nothing of it counts before it is applied. */
export function createEditor(start: RadarFilters) {
  const store = createStore<RadarFilters>()(() => withPriceInRange(start))
  let changes: Partial<RadarFilters> = {}
  return {
    ...store,
    /** Sliders and switches may report late, so a change builds on what there is by then. */
    change: (make: Change) => {
      const change = make(store.getState())
      changes = { ...changes, ...change }
      store.setState(before => withPriceInRange({ ...before, ...change }))
    },
    /** The stored calibration may come back after the first changes: they stay, and the rest is as it was stored. */
    follow: (base: RadarFilters) => store.setState(withPriceInRange({ ...base, ...changes })),
    /** In place of all changes, but for the main switch. */
    replace: (filters: RadarFilters) => {
      const { pushNotifications } = store.getState()
      changes = { pushNotifications }
      store.setState(withPriceInRange({ ...filters, pushNotifications }))
    },
  }
}

export const [EditorContext, useEditor] = createPageContext<Editor>('the calibration')

/** A piece of the calibration is drawn again only when what it reads here has changed. */
export const useEdited = <Value>(select: (filters: RadarFilters) => Value): Value => useStore(useEditor(), select)

export const useDealColor = () => dealColor(useEdited(filters => filters.transactionType))

/** A choice, with the tick that the finger feels. */
export function useChoose() {
  const { change } = useEditor()
  return (make: Change) => {
    haptic('selection')
    change(make)
  }
}

/** Kind of deal and property, city and wishes stay. */
export const clearedRadar: Change = ({ transactionType }) => ({
  calibrationMode: 'MAP',
  matchThreshold: DEFAULT_RADAR_FILTERS.matchThreshold,
  maxPrice: PRICE_RANGES[transactionType].max,
  minArea: DEFAULT_RADAR_FILTERS.minArea,
  minYear: DEFAULT_RADAR_FILTERS.minYear,
  selectedDistricts: [],
  pushNotifications: false,
})

export const clearedFavorites: Change = () => ({
  pushNotifications: false,
  favoritesNotifyPriceChange: true,
  favoritesNotifyDealProposals: true,
  favoritesNotifyStatusChange: true,
  favoritesNotifyNewSimilar: true,
  favoritesNotifyIncludeAmounts: false,
})
