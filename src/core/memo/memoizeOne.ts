/** Makes something anew only when it is to be made of something else: several pieces of a screen ask for the same. */
export function memoizeOne<Args extends readonly unknown[], Made>(make: (...args: Args) => Made) {
  let made: { args: Args; value: Made } | undefined
  return (...args: Args): Made => {
    if (!made || made.args.some((arg, index) => arg !== args[index])) made = { args, value: make(...args) }
    return made.value
  }
}
