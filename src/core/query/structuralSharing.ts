/** Deep equality of JSON. Plain loops, because phones run JavaScript without a JIT compiler. */
function isEqualJson(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false
  const names = Object.keys(a)
  if (names.length !== Object.keys(b).length) return false
  for (let index = 0; index < names.length; index++) {
    const name = names[index] as never
    // Most values are primitives: a function call for each would take longer than the comparison.
    if (a[name] !== b[name] && !isEqualJson(a[name], b[name])) return false
  }
  return true
}

/** Returns `earlier` if both are deeply equal. */
export const shareIfEqual = <Value>(earlier: Value | undefined, value: Value): Value =>
  earlier !== undefined && isEqualJson(earlier, value) ? earlier : value

/**
 * Returns the new list with the earlier objects for all equal records, or the earlier list if nothing changed. TanStack
 * Query compares lists by index: after one new record in front, all others would count as changed.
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

/** Returns the earlier list if it contains the same objects. */
export const shareListIfSame = <Item>(earlier: readonly Item[], items: readonly Item[]): readonly Item[] =>
  earlier.length === items.length && earlier.every((item, index) => item === items[index]) ? earlier : items
