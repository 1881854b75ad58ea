import { normalizeOfferPropertyType, type OfferPropertyType } from '../listing'

/** "PREMISES" is another name of "COMMERCIAL". */
export type PropertyTypeFilter = 'ALL' | 'FLAT' | 'HOUSE' | 'PLOT' | 'COMMERCIAL' | 'PREMISES'

/** What the service keeps may come from elsewhere: a kind that we don't know asks for any. */
export function readPropertyTypeFilter(value: unknown): PropertyTypeFilter {
  const type = normalizeOfferPropertyType(value)
  return type === 'PREMISES' ? 'COMMERCIAL' : (type ?? 'ALL')
}

/** The type that a filter asks for; null for any. */
export const wantedPropertyType = (filter: PropertyTypeFilter): OfferPropertyType | null =>
  filter === 'ALL' ? null : normalizeOfferPropertyType(filter)
