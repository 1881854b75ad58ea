import { type TransactionType } from '@/domain/listing'
import { DEFAULT_LOCALITY_COUNTRY, DEFAULT_LOCALITY_COUNTRY_CODE } from '@/domain/places'
import { eachRadarWish, RADAR_ANY_YEAR, RADAR_FEATURES, RADAR_TOP_PRICE, type RadarWish } from '@/domain/radarScore'
import { type PropertyTypeFilter } from '@/domain/search'

/** A calibration of the radar. In "MAP" mode it is complete only together with its `MapBounds`. */
export type RadarFilters = Record<RadarWish, boolean> & {
  calibrationMode: 'MAP' | 'CITY'
  transactionType: TransactionType
  propertyType: PropertyTypeFilter
  /** Blank for any. */
  city: string
  localityCountry: string
  localityCountryCode: string
  /** Empty for the whole city. */
  selectedDistricts: readonly string[]
  /** PLN. */
  maxPrice: number
  /** m². */
  minArea: number
  minYear: number
  pushNotifications: boolean
  /** Percent, 50 to 100. */
  matchThreshold: number
  favoritesNotifyPriceChange: boolean
  favoritesNotifyDealProposals: boolean
  favoritesNotifyStatusChange: boolean
  favoritesNotifyNewSimilar: boolean
  favoritesNotifyIncludeAmounts: boolean
}

/** Returns the changed fields. Like a React state updater, it gets the latest filters. */
export type Change = (filters: RadarFilters) => Partial<RadarFilters>

/** `pushNotifications` is overwritten with the session's `isRadarActive`. */
export const DEFAULT_RADAR_FILTERS: Readonly<RadarFilters> = {
  calibrationMode: 'MAP',
  transactionType: 'SELL',
  propertyType: 'ALL',
  city: 'Warszawa',
  localityCountry: DEFAULT_LOCALITY_COUNTRY,
  localityCountryCode: DEFAULT_LOCALITY_COUNTRY_CODE,
  selectedDistricts: [],
  maxPrice: RADAR_TOP_PRICE.SELL,
  minArea: 0,
  minYear: RADAR_ANY_YEAR,
  ...eachRadarWish(() => false),
  pushNotifications: false,
  matchThreshold: 100,
  favoritesNotifyPriceChange: true,
  favoritesNotifyDealProposals: true,
  favoritesNotifyStatusChange: true,
  favoritesNotifyNewSimilar: true,
  favoritesNotifyIncludeAmounts: false,
}

const CALIBRATED_FIELDS = [
  'calibrationMode',
  'transactionType',
  'propertyType',
  'city',
  'maxPrice',
  'minArea',
  'minYear',
  ...RADAR_FEATURES.map(([wish]) => wish),
  'matchThreshold',
] as const

/** Whether both look for the same. Country, notifications and the area on the map don't count. */
export const isSameWish = (a: RadarFilters, b: RadarFilters): boolean =>
  String(a.selectedDistricts) === String(b.selectedDistricts) && CALIBRATED_FIELDS.every(field => a[field] === b[field])

/** Whether nothing was calibrated yet. */
export const isRadarFactoryDefaults = (filters: RadarFilters): boolean => isSameWish(filters, DEFAULT_RADAR_FILTERS)

export const hasRadarPriceLimit = ({ maxPrice, transactionType }: RadarFilters): boolean =>
  maxPrice > 0 && maxPrice < RADAR_TOP_PRICE[transactionType]
