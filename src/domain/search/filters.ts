import { type TransactionType } from '../listing'
import { type CurrencyCode } from '../money'
import { type PropertyTypeFilter } from './propertyTypes'

/** A circle on the map. */
export type MapBounds = { centerLat: number; centerLng: number; radiusKm: number }

/** Filters of the map screen. Bounds are inclusive; null means no bound. */
export type AdvancedFilters = {
  transactionType: TransactionType
  /** Currency of both price bounds. */
  priceCurrency: CurrencyCode
  minPrice: number | null
  maxPrice: number | null
  /** In m², like all areas. */
  minArea: number | null
  maxArea: number | null
  minPlotArea: number | null
  maxPlotArea: number | null
  minRooms: number | null
  /** Blank for any. */
  city: string
  /** Empty for any. */
  districts: readonly string[]
  /** Blank for any. */
  localityCountryCode: string
  /** "CITY" searches by country, city and districts, "MAP" in `mapBounds`. */
  locationMode: 'CITY' | 'MAP'
  mapBounds: MapBounds | null
  propertyType: PropertyTypeFilter
}

export const DEFAULT_ADVANCED_FILTERS: Readonly<AdvancedFilters> = {
  transactionType: 'SELL',
  priceCurrency: 'PLN',
  minPrice: null,
  maxPrice: null,
  minArea: null,
  maxArea: null,
  minPlotArea: null,
  maxPlotArea: null,
  minRooms: null,
  city: '',
  districts: [],
  localityCountryCode: '',
  locationMode: 'CITY',
  mapBounds: null,
  propertyType: 'ALL',
}

const SEARCHED_FIELDS = (Object.keys(DEFAULT_ADVANCED_FILTERS) as (keyof AdvancedFilters)[]).filter(
  name => name !== 'priceCurrency',
)

/** Null, a blank text and an empty list all mean "no filter". */
const asText = (value: unknown) => String(value ?? '').trim()

/** Whether any filter is set; the currency alone doesn't count. */
export const isAdvancedSearchActive = (filters: AdvancedFilters): boolean =>
  SEARCHED_FIELDS.some(field => asText(filters[field]) !== asText(DEFAULT_ADVANCED_FILTERS[field]))

export const isAdvancedLocationReadyForApply = (filters: AdvancedFilters): boolean =>
  filters.localityCountryCode.trim() !== ''
