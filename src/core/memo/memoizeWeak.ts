/** Calls `read` only once for each record. Records must not be mutated afterwards. */
export function memoizeWeak<Source extends object, Result extends object>(read: (record: Source) => Result) {
  const known = new WeakMap<Source, Result>()
  return (record: Source): Result => {
    const earlier = known.get(record)
    if (earlier) return earlier
    const result = read(record)
    known.set(record, result)
    return result
  }
}
