/** Whether two answers say the same. Plain loops: on phones, where nothing is compiled, they count. */
function isEqualJson(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false
  const names = Object.keys(a)
  if (names.length !== Object.keys(b).length) return false
  for (let index = 0; index < names.length; index++) {
    const name = names[index] as never
    // Most values are plain: a call for each would take longer than the comparison.
    if (a[name] !== b[name] && !isEqualJson(a[name], b[name])) return false
  }
  return true
}

/** The earlier value when the new one says the same. */
export const shareIfEqual = <Value>(earlier: Value | undefined, value: Value): Value =>
  earlier !== undefined && isEqualJson(earlier, value) ? earlier : value

/**
 * The new list with the earlier records in it wherever they say the same, and the earlier list itself when nothing
 * changed. The query library compares lists by place: one new record in front, and every other would count as changed.
 */
export function shareRecordsById<Item extends { id: unknown }>(
  earlier: readonly Item[] | undefined,
  items: readonly Item[],
): readonly Item[] {
  if (!earlier || shareListIfSame(earlier, items) === earlier) return earlier ?? items
  const known = new Map<unknown, Item>()
  for (const item of earlier) known.set(item.id, item)
  const kept = items.map(item => {
    const before = known.get(item.id)
    return before && isEqualJson(before, item) ? before : item
  })
  return shareListIfSame(earlier, kept)
}

/** The earlier list when it holds the very same items. */
export const shareListIfSame = <Item>(earlier: readonly Item[], items: readonly Item[]): readonly Item[] =>
  earlier.length === items.length && earlier.every((item, index) => item === items[index]) ? earlier : items
