import { readDecimal } from '@/core/read'

export const isPositive = (number: number): boolean => Number.isFinite(number) && number > 0

/** Removes spaces and uses a decimal point. */
export const tidyNumber = (text: string): string => text.replace(/\s/g, '').replace(',', '.')

/** Removes the thousands separators of a typed area: "1.200" is 1200, but "0.125" and "45,50" stay. */
export const joinThousands = (typed: string): string =>
  typed.replace(/^[1-9]\d{0,2}(?:[.,]\d{3})+(?=$|[.,]\d{1,2}$)/, whole => whole.replace(/[.,]/g, ''))

/** 0 for missing and unreadable values. */
export function readNumberOrZero(value: unknown): number {
  const number = typeof value === 'string' ? readDecimal(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : 0
}

/** The number at the beginning of a text: "45,5 m²" is 45.5, "3+" is 3; 0 if there is none. */
export function readLooseNumber(value: unknown): number {
  const number = typeof value === 'string' ? parseFloat(tidyNumber(value)) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : 0
}
