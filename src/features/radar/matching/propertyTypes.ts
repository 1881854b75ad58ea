import { normalizeOfferPropertyType, type OfferPropertyType } from '@/domain/listing'

/** "PREMISES" is another name of "COMMERCIAL". */
export type PropertyTypeFilter = 'ALL' | 'FLAT' | 'HOUSE' | 'PLOT' | 'COMMERCIAL' | 'PREMISES'

/** The type that a filter asks for; null for any. */
export const wantedPropertyType = (filter: PropertyTypeFilter): OfferPropertyType | null =>
  filter === 'ALL' ? null : normalizeOfferPropertyType(filter)
