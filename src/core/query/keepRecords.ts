import { replaceEqualDeep } from '@tanstack/react-query'

/**
 * The new list with the earlier records in it wherever they say the same, and the earlier list itself when nothing
 * changed. The library compares lists by place: one new record in front, and every other would count as changed.
 */
export function keepRecordsById<Item extends { id: unknown }>(
  earlier: readonly Item[] | undefined,
  items: readonly Item[],
): readonly Item[] {
  if (!earlier) return items
  const known = new Map(earlier.map(item => [item.id, item]))
  const kept = items.map(item => replaceEqualDeep(known.get(item.id), item) as Item)
  return keepSameList(earlier, kept)
}

/** The earlier list when it holds the very same items. */
export const keepSameList = <Item>(earlier: readonly Item[], items: readonly Item[]): readonly Item[] =>
  earlier.length === items.length && earlier.every((item, index) => item === items[index]) ? earlier : items
