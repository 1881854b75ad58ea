import { createContext, useContext } from 'react'
import { useStore } from 'zustand'
import { createStore } from 'zustand/vanilla'

import { type TransactionType } from '@/domain/listing'
import { STRICT_CITY_DISTRICTS } from '@/domain/places'
import { haptic } from '@/platform/haptics'

import { type ScrubRange } from '../../controls/useScrub'
import { DEFAULT_RADAR_FILTERS, RADAR_TOP_PRICE, type RadarFilters } from '../../matching/filters'

/** What can be chosen, in PLN. */
export const PRICE_RANGES: Record<TransactionType, ScrubRange> = {
  SELL: { min: 50_000, max: RADAR_TOP_PRICE.SELL, step: 10_000 },
  RENT: { min: 500, max: RADAR_TOP_PRICE.RENT, step: 50 },
}

/** Another kind of deal has other prices. */
export function withPriceInRange(filters: RadarFilters): RadarFilters {
  const { min, max } = PRICE_RANGES[filters.transactionType]
  const maxPrice = Math.min(max, Math.max(min, filters.maxPrice))
  return maxPrice === filters.maxPrice ? filters : { ...filters, maxPrice }
}

type Change = (filters: RadarFilters) => Partial<RadarFilters>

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

export const EditorContext = createContext<Editor | null>(null)

export function useEditor(): Editor {
  const editor = useContext(EditorContext)
  if (!editor) throw new Error('Only pieces of the calibration may ask for its working copy')
  return editor
}

/** A piece of the calibration is drawn again only when what it reads here has changed. */
export const useEdited = <Value>(select: (filters: RadarFilters) => Value): Value => useStore(useEditor(), select)

/** To buy is green, to rent blue. */
export const DEAL_COLORS: Record<TransactionType, string> = { SELL: '#34C759', RENT: '#0A84FF' }

export const useDealColor = () => DEAL_COLORS[useEdited(filters => filters.transactionType)]

/** A choice, with the tick that the finger feels. */
export function useChoose() {
  const { change } = useEditor()
  return <Field extends keyof RadarFilters>(field: Field, value: RadarFilters[Field]) => {
    haptic('selection')
    change(() => ({ [field]: value }))
  }
}

export const wholeCity: (city: string) => Change = city => () => ({
  city,
  selectedDistricts: districtsOf(city),
})

export const districtsOf = (city: string): readonly string[] => STRICT_CITY_DISTRICTS[city] ?? []

export const toggledDistrict: (district: string) => Change =
  district =>
  ({ selectedDistricts }) => ({
    selectedDistricts: selectedDistricts.includes(district)
      ? selectedDistricts.filter(name => name !== district)
      : [...selectedDistricts, district],
  })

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
