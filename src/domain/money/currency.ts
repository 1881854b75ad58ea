import { isPositive } from '../numberReaders'

export type CurrencyCode = 'PLN' | 'EUR'

/** The currency in which prices are shown; "LISTING" shows each listing in its own. */
export type DisplayCurrency = CurrencyCode | 'LISTING'

/** PLN for 1 EUR, used until a real rate is known. */
export const DEFAULT_EUR_PLN_RATE = 4.32

/** Anything but EUR counts as PLN. */
export const normalizeListingCurrency = (value: unknown): CurrencyCode =>
  typeof value === 'string' && value.toUpperCase() === 'EUR' ? 'EUR' : 'PLN'

const usableRate = (rate: number) => (rate > 0 ? rate : DEFAULT_EUR_PLN_RATE)

export function plnFromListingAmount(amount: number, currency: CurrencyCode, rate: number): number {
  if (!isPositive(amount)) return 0
  return Math.round(currency === 'PLN' ? amount : amount * usableRate(rate))
}

export function listingAmountFromPln(amountPln: number, currency: CurrencyCode, rate: number): number {
  if (!isPositive(amountPln)) return 0
  return Math.round(currency === 'PLN' ? amountPln : amountPln / usableRate(rate))
}

export function convertBetweenCurrencies(amount: number, from: CurrencyCode, to: CurrencyCode, rate: number): number {
  if (from === to) return Math.round(amount)
  return from === 'EUR' ? plnFromListingAmount(amount, 'EUR', rate) : listingAmountFromPln(amount, 'EUR', rate)
}

/**
 * Amounts from before a switch of the currency, on any page, since the app started. Switching back returns the same
 * amount instead of a rounded one.
 */
const amountsBeforeSwitch = new Map<string, number>()
/** Includes the rate, because at another one the amount came from a different one. */
const switched = (amount: number, currency: CurrencyCode, rate: number) => `${amount} ${currency} ${rate}`

/** Converts an amount, or returns what it was before the last switch. */
export function switchCurrency(amount: number, from: CurrencyCode, to: CurrencyCode, rate: number): number {
  if (from === to) return amount
  const before = amountsBeforeSwitch.get(switched(amount, from, rate))
  const converted = before ?? convertBetweenCurrencies(amount, from, to, rate)
  if (converted > 0) amountsBeforeSwitch.set(switched(converted, to, rate), amount)
  return converted
}

type Bound = number | null | undefined

/** The price bounds of a search in PLN; null for no bound. */
export function advancedPriceBoundsToPln(min: Bound, max: Bound, currency: CurrencyCode, rate: number) {
  const toPln = (bound: Bound) => (bound && bound > 0 ? plnFromListingAmount(bound, currency, rate) : null)
  return { minPln: toPln(min), maxPln: toPln(max) }
}
