import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'

import { type TransactionType } from '@/domain/listing'
import { RADAR_TOP_PRICE } from '@/domain/radarScore'
import { createPageContext, withHaptic } from '@/ui'

import { dealColor } from '../../controls/dealColor'
import { type ScrubRange } from '../../controls/useScrub'
import { type Change, DEFAULT_RADAR_FILTERS, type RadarFilters } from '../../matching/filters'

/** Ranges of the price slider, in PLN. */
export const PRICE_RANGES: Record<TransactionType, ScrubRange> = {
  SELL: { min: 50_000, max: RADAR_TOP_PRICE.SELL, step: 10_000 },
  RENT: { min: 500, max: RADAR_TOP_PRICE.RENT, step: 50 },
}

/** Clamps the price after a switch between sale and rent. */
function withPriceInRange(filters: RadarFilters): RadarFilters {
  const { min, max } = PRICE_RANGES[filters.transactionType]
  const maxPrice = Math.min(max, Math.max(min, filters.maxPrice))
  return maxPrice === filters.maxPrice ? filters : { ...filters, maxPrice }
}

export type Editor = ReturnType<typeof createEditor>

/** Working copy of a calibration, without effect until it is applied. */
export function createEditor(start: RadarFilters) {
  const store = createStore<RadarFilters>()(() => withPriceInRange(start))
  let changes: Partial<RadarFilters> = {}
  return {
    ...store,
    /** `make` gets the latest state, because sliders and switches may report late. */
    change: (make: Change) => {
      const change = make(store.getState())
      changes = { ...changes, ...change }
      store.setState(before => withPriceInRange({ ...before, ...change }))
    },
    /** Reapplies the changes on top of `base`: the stored calibration may load after the first changes. */
    follow: (base: RadarFilters) => store.setState(withPriceInRange({ ...base, ...changes })),
    /** Replaces everything except the main switch. */
    replace: (filters: RadarFilters) => {
      const { pushNotifications } = store.getState()
      changes = { pushNotifications }
      store.setState(withPriceInRange({ ...filters, pushNotifications }))
    },
  }
}

export const [EditorContext, useEditor] = createPageContext<Editor>('the calibration')

/** Re-renders only when the selected value changes. */
export const useEdited = <Value>(select: (filters: RadarFilters) => Value): Value => useStore(useEditor(), select)

export const useDealColor = () => dealColor(useEdited(filters => filters.transactionType))

/** Returns `change` with haptic feedback. */
export function useChoose() {
  const { change } = useEditor()
  return withHaptic('selection', change)
}

/** Keeps the kind of deal, property type, city and amenities. */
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
