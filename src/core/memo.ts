/** Remembers the last result only: several components of a screen call with the same arguments. */
export function memoizeOne<Args extends readonly unknown[], Made>(make: (...args: Args) => Made) {
  let made: { args: Args; value: Made } | undefined
  return (...args: Args): Made => {
    if (!made || made.args.some((arg, index) => arg !== args[index])) made = { args, value: make(...args) }
    return made.value
  }
}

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
