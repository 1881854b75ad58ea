import { toUpperText } from '@/core/values'

/** "PREMISES" is another name of "COMMERCIAL". */
export type PropertyTypeFilter = 'ALL' | 'FLAT' | 'HOUSE' | 'PLOT' | 'COMMERCIAL' | 'PREMISES'

function readPropertyType(value: unknown): string {
  const type = toUpperText(value)
  return type === 'PREMISES' ? 'COMMERCIAL' : type
}

export function radarPropertyTypeMatchesFilter(listingType: unknown, filterType: unknown): boolean {
  const wanted = readPropertyType(filterType) || 'ALL'
  return wanted === 'ALL' || readPropertyType(listingType) === wanted
}

const LABELS = new Map([
  ['FLAT', 'Mieszkanie'],
  ['HOUSE', 'Dom'],
  ['PLOT', 'Działka'],
  ['COMMERCIAL', 'Lokal użytkowy'],
])

/** Polish in every language: it stands in the notification about the radar. */
export const radarPropertyTypeLabel = (type: unknown): string => LABELS.get(readPropertyType(type)) ?? 'Dowolny typ'
