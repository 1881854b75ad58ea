import { type OpenHouseTickerItem } from '@/domain/events'

export type Section = 'openHouse' | 'auction'

/** Returns the other section if the chosen one is empty. An undefined count means that the section is still loading. */
export function sectionToShow(chosen: Section, counts: Record<Section, number | undefined>): Section {
  const other = chosen === 'openHouse' ? 'auction' : 'openHouse'
  return counts[chosen] === 0 && counts[other] ? other : chosen
}

/** Keeps known rows in their places and updates their data. New rows are appended. */
export function keepPlaces<Row extends { id: number }>(
  seen: readonly Row[] | undefined,
  now: readonly Row[] | undefined,
): readonly Row[] | undefined {
  if (!seen || !now) return now ?? seen
  const latest = new Map([...seen, ...now].map(row => [row.id, row]))
  return [...latest.values()]
}

/** Moves open houses with a reservation to the top. Otherwise the service's order stays. */
export function reservedFirst(
  items: readonly OpenHouseTickerItem[] | undefined,
  reservedIds: ReadonlySet<number>,
): readonly OpenHouseTickerItem[] | undefined {
  if (!items || reservedIds.size === 0) return items
  const isReserved = ({ eventId }: OpenHouseTickerItem) => reservedIds.has(eventId)
  return [...items.filter(isReserved), ...items.filter(item => !isReserved(item))]
}
