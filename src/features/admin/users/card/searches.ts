import { asRecord, firstFilled, firstPresent, isRecord, type JsonRecord, readText } from '@/core/read'
import { toUpperText } from '@/core/values'
import { DEFAULT_EUR_PLN_RATE, normalizeListingCurrency, plnFromListingAmount } from '@/domain/money'

import { formatCount } from '../../shared/formatCount'
import { findPreference, isPushOn } from './radarPreference'

/** Criteria of a current or past search. Texts are empty and numbers null if not set. */
export type Wishes = {
  /** In capitals: "SELL", "RENT" or what the service says. */
  transaction: string
  city: string
  districts: readonly string[]
  /** In capitals. */
  propertyType: string
  /** In PLN. */
  maxPrice: number | null
  minArea: number | null
  minYear: number | null
  threshold: number | null
  isPushOn: boolean
  requirements: readonly string[]
  area: { lat: number; lng: number; radius: number | null } | null
  savedAt: string
}

export type Search = {
  /** True for the radar's current criteria, false for a saved search. */
  isCurrent: boolean
  title: string
  subtitle: string
  savedAt: string
  wishes: Wishes
}

/** In the genitive, as after "szuka". */
const propertyPhrases: Record<string, string> = {
  FLAT: 'mieszkania',
  HOUSE: 'domu',
  PLOT: 'działki',
  PREMISES: 'lokalu użytkowego',
  COMMERCIAL: 'lokalu użytkowego',
  ALL: 'nieruchomości (dowolny typ)',
}
export const propertyPhrase = (type: string): string | undefined => propertyPhrases[type]

const requirementNames = {
  requireBalcony: 'balkon',
  requireGarden: 'ogród',
  requireElevator: 'winda',
  requireParking: 'parking',
  requireFurnished: 'umeblowane',
}

/** `rate` is in PLN for 1 EUR: on the map people also search in euros. */
export function readWishes(record: JsonRecord, rate = DEFAULT_EUR_PLN_RATE): Wishes {
  const text = (...names: string[]) => readText(firstFilled(...names.map(name => record[name])))
  const number = (...names: string[]) => readNumber(names.map(name => record[name]))
  const districts = firstPresent(record.selectedDistricts, record.selected_districts, record.districts)
  const maxPrice = number('maxPrice', 'max_price')
  const lat = number('lat', 'latitude')
  const lng = number('lng', 'longitude')
  return {
    transaction: toUpperText(text('transactionType', 'transaction_type')),
    city: text('city', 'locality', 'localityCity'),
    districts: Array.isArray(districts) ? districts.map(readText).filter(Boolean) : [],
    propertyType: toUpperText(text('propertyType', 'property_type')) || 'ALL',
    maxPrice: maxPrice && plnFromListingAmount(maxPrice, normalizeListingCurrency(record.priceCurrency), rate),
    minArea: number('minArea', 'min_area'),
    minYear: number('minYear', 'min_year'),
    threshold: number('minMatchThreshold', 'matchThreshold', 'match_threshold'),
    isPushOn: isPushOn(record),
    requirements: Object.entries(requirementNames).flatMap(([name, label]) => (record[name] ? label : [])),
    area: lat !== null && lng !== null ? { lat, lng, radius: number('radius', 'radiusKm', 'radius_km') } : null,
    savedAt: text('savedAt', 'saved_at', 'createdAt', 'created_at', 'updatedAt', 'updated_at'),
  }
}

function readNumber(values: readonly unknown[]): number | null {
  const found = values.find(value => readText(value) !== '' && Number.isFinite(Number(value)))
  return found === undefined ? null : Number(found)
}

const USUAL_THRESHOLD = 70
export const thresholdOf = ({ threshold }: Wishes) => threshold ?? USUAL_THRESHOLD

/** Null for a saved search without a place or price, which says too little. The radar's criteria always count. */
function describeSearch(wishes: Wishes, isCurrent: boolean): Search | null {
  const { transaction, city, districts, maxPrice, propertyType, minArea, minYear, requirements, savedAt } = wishes
  if (!isCurrent && !city && districts.length === 0 && maxPrice === null) return null
  const parts = [
    transactionTitle(transaction),
    formatPriceCap(maxPrice, transaction),
    `próg ${thresholdOf(wishes)}%`,
    propertyPhrase(propertyType) ?? propertyType,
    minArea !== null && minArea > 0 && `min. ${minArea} m²`,
    minYear !== null && minYear > 1900 && `od ${minYear} r.`,
    requirements.join(', '),
  ]
  const part = districts.length > 1 ? formatCount(districts.length, 'dzielnica', 'dzielnice', 'dzielnic') : districts[0]
  const title = [city || '—', part].filter(Boolean).join(' · ')
  return { isCurrent, title, subtitle: parts.filter(Boolean).join(' · '), savedAt, wishes }
}

export const transactionTitle = (transaction: string) => (transaction === 'RENT' ? 'Wynajem' : 'Sprzedaż')

const TOP_PRICES = { RENT: 50_000, SELL: 5_000_000 }

export function formatPriceCap(amount: number | null, transaction: string): string {
  const top = transaction === 'RENT' ? TOP_PRICES.RENT : TOP_PRICES.SELL
  return amount === null || amount <= 0 || amount >= top ? 'bez limitu ceny' : `do ${formatShortPln(amount)}`
}

function formatShortPln(amount: number): string {
  if (amount < 1000) return `${Math.round(amount)} PLN`
  if (amount < 1_000_000) return `${Math.round(amount / 1000)} tys. PLN`
  return `${(amount / 1_000_000).toFixed(1).replace(/\.0$/, '')} mln PLN`
}

const HISTORY_NAMES = [
  ...['radarSearchHistory', 'radar_search_history', 'radarCalibrationHistory', 'calibrationHistory'],
  ...['searchHistory', 'search_history', 'radarRecentAreas', 'radar_recent_areas'],
  ...['buyerSearchHistory', 'buyer_search_history'],
]

/** The radar's current criteria, and all saved searches. */
export function readSearches(user: JsonRecord, rate?: number): readonly Search[] {
  const current = findPreference(user)
  const advanced = [user.advancedSearchHistory, user.advanced_search_history].find(Array.isArray)
  // A service may send the same list under two names.
  const lists = new Map(
    HISTORY_NAMES.map(name => user[name])
      .filter(Array.isArray)
      .map(list => [JSON.stringify(list), list]),
  )
  return [
    current && describeSearch(readWishes(current, rate), true),
    ...[...lists.values()].flat().map(entry => readKeptSearch(entry, rate)),
    ...(advanced ?? []).map(entry => readAdvancedSearch(entry, rate)),
  ].filter(search => search !== null)
}

const wishesIn = ({ filters, params, preferences, ...entry }: JsonRecord): JsonRecord =>
  [filters, params, preferences].find(isRecord) ?? entry

function readKeptSearch(entry: unknown, rate?: number): Search | null {
  if (!isRecord(entry)) return null
  const search = describeSearch(readWishes(wishesIn(entry), rate), false)
  const { savedAt, saved_at, savedAtIso, title, subtitle } = entry
  return (
    search && {
      ...search,
      savedAt: readText(firstFilled(savedAt, saved_at, savedAtIso)) || search.savedAt,
      title: typeof title === 'string' ? title : search.title,
      subtitle: typeof subtitle === 'string' ? subtitle : search.subtitle,
    }
  )
}

/** Searches on the map have only the basic criteria, and no match threshold. */
const readAdvancedSearch = (entry: unknown, rate?: number): Search | null =>
  describeSearch(
    { ...readWishes(wishesIn(asRecord(entry)), rate), threshold: null, minYear: null, requirements: [], savedAt: '' },
    false,
  )
