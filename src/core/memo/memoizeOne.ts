/** Remembers the last result only: several components of a screen call with the same arguments. */
export function memoizeOne<Args extends readonly unknown[], Made>(make: (...args: Args) => Made) {
  let made: { args: Args; value: Made } | undefined
  return (...args: Args): Made => {
    if (!made || made.args.some((arg, index) => arg !== args[index])) made = { args, value: make(...args) }
    return made.value
  }
}
