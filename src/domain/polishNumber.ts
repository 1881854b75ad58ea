const NO_BREAK_SPACE = '\u00a0'

/** A whole number as Polish writes it. By hand, since phone engines differ: 4500, but 12 500 with a no-break space. */
export function formatPolishNumber(value: number): string {
  const digits = String(Math.round(value))
  return digits.replace('-', '').length < 5 ? digits : digits.replace(/\B(?=(\d{3})+$)/g, NO_BREAK_SPACE)
}
