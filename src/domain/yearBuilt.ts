export const OFFER_YEAR_BUILT_MIN = 1850

/** "No year" first, then the newest. */
export function buildYearBuiltPickerValues(): string[] {
  const newest = new Date().getFullYear()
  const years = Array.from({ length: newest - OFFER_YEAR_BUILT_MIN + 1 }, (_, age) => String(newest - age))
  return ['', ...years]
}
