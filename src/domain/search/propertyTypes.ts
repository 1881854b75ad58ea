import { normalizeOfferPropertyType, type OfferPropertyType } from '../listing'

/** "PREMISES" is an alias of "COMMERCIAL". */
export type PropertyTypeFilter = 'ALL' | 'FLAT' | 'HOUSE' | 'PLOT' | 'COMMERCIAL' | 'PREMISES'

/** An unknown type from the service counts as "ALL". */
export function readPropertyTypeFilter(value: unknown): PropertyTypeFilter {
  const type = normalizeOfferPropertyType(value)
  return type === 'PREMISES' ? 'COMMERCIAL' : (type ?? 'ALL')
}

/** The type that a filter asks for; null for any. */
export const wantedPropertyType = (filter: PropertyTypeFilter): OfferPropertyType | null =>
  filter === 'ALL' ? null : normalizeOfferPropertyType(filter)
