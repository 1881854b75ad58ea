import { readDecimal } from '@/core/read'

export const isPositive = (number: number): boolean => Number.isFinite(number) && number > 0

/** A typed number without its blanks, and with a decimal point. */
export const tidyNumber = (text: string): string => text.replace(/\s/g, '').replace(',', '.')

/** An area as people type it, without the marks between its thousands: "1.200" is 1200, but "0.125" and "45,50" stay. */
export const joinThousands = (typed: string): string =>
  typed.replace(/^[1-9]\d{0,2}(?:[.,]\d{3})+(?=$|[.,]\d{1,2}$)/, whole => whole.replace(/[.,]/g, ''))

/** For fields in which something missing or unreadable means nothing. */
export function readNumberOrZero(value: unknown): number {
  const number = typeof value === 'string' ? readDecimal(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : 0
}

/** The number that a text begins with: "45,5 m²" gives 45.5, "3+" gives 3, and what begins with none gives 0. */
export function readLooseNumber(value: unknown): number {
  const number = typeof value === 'string' ? parseFloat(tidyNumber(value)) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : 0
}
