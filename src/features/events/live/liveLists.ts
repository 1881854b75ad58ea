import { type OpenHouseTickerItem } from '@/domain/events'

export type Section = 'openHouse' | 'auction'

/** Where there is nothing, the other list shows, if that has something. One that isn't known yet may still fill. */
export function sectionToShow(chosen: Section, counts: Record<Section, number | undefined>): Section {
  const other = chosen === 'openHouse' ? 'auction' : 'openHouse'
  return counts[chosen] === 0 && counts[other] ? other : chosen
}

/** Each row stays where it was seen first, with the latest that is known of it; new ones come below. */
export function keepPlaces<Row extends { id: number }>(
  seen: readonly Row[] | undefined,
  now: readonly Row[] | undefined,
): readonly Row[] | undefined {
  if (!seen || !now) return now ?? seen
  const latest = new Map([...seen, ...now].map(row => [row.id, row]))
  return [...latest.values()]
}

/** Where the user has a place comes first; else the order of the service stays. */
export function reservedFirst(
  items: readonly OpenHouseTickerItem[] | undefined,
  reservedIds: ReadonlySet<number>,
): readonly OpenHouseTickerItem[] | undefined {
  if (!items || reservedIds.size === 0) return items
  const isReserved = ({ eventId }: OpenHouseTickerItem) => reservedIds.has(eventId)
  return [...items.filter(isReserved), ...items.filter(item => !isReserved(item))]
}
