import { readWholeText } from './numberReaders'

export const OFFER_YEAR_BUILT_MIN = 1850

/** Houses are sold before they are built. */
const YEARS_AHEAD = 2

const currentYear = () => new Date().getFullYear()

/** "No year" first, then the newest. */
export function buildYearBuiltPickerValues(): string[] {
  const newest = currentYear()
  const years = Array.from({ length: newest - OFFER_YEAR_BUILT_MIN + 1 }, (_, age) => String(newest - age))
  return ['', ...years]
}

export function isValidOfferYearBuilt(value: unknown): boolean {
  const year = readWholeText(String(value ?? ''))
  return year >= OFFER_YEAR_BUILT_MIN && year <= currentYear() + YEARS_AHEAD
}
