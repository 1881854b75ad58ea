import { t } from '@/core/i18n'

import { isPositive } from '../numberReaders'
import { formatPolishNumber } from '../polishNumber'
import {
  type CurrencyCode,
  type DisplayCurrency,
  listingAmountFromPln,
  normalizeListingCurrency,
  plnFromListingAmount,
} from './currency'
import { type ListingPrice, plnPriceOf } from './listingPrice'

export type OfferAmount = {
  amount: number
  listingCurrency: unknown
  /** PLN price from the service, which wins over a conversion. */
  pricePln?: number | null
  displayPreference?: DisplayCurrency
  rate: number
}

export type OfferDisplayAmount = {
  displayAmount: number
  displayCurrency: CurrencyCode
  listingCurrency: CurrencyCode
  listingAmount: number
  plnAmount: number
}

export function resolveOfferDisplayAmount(offer: OfferAmount): OfferDisplayAmount {
  const { amount, pricePln, displayPreference = 'PLN', rate } = offer
  const listingCurrency = normalizeListingCurrency(offer.listingCurrency)
  if (!isPositive(amount)) {
    return { displayAmount: 0, displayCurrency: listingCurrency, listingCurrency, listingAmount: 0, plnAmount: 0 }
  }
  const plnAmount =
    pricePln && isPositive(pricePln) ? Math.round(pricePln) : plnFromListingAmount(amount, listingCurrency, rate)
  const displayCurrency = displayPreference === 'LISTING' ? listingCurrency : displayPreference
  const displayAmount =
    displayCurrency === listingCurrency ? amount : listingAmountFromPln(plnAmount, displayCurrency, rate)
  return { displayAmount, displayCurrency, listingCurrency, listingAmount: amount, plnAmount }
}

export const formatCurrencySuffix = (currency: CurrencyCode) => (currency === 'EUR' ? '€' : 'zł')

export const formatAmountWithCurrency = (amount: number, currency: CurrencyCode) =>
  isPositive(amount) ? `${formatPolishNumber(amount)} ${formatCurrencySuffix(currency)}` : t('offer.money.onRequest')

/** The approximate amount in the other currency; null without an amount. */
export function formatApproxLine(amount: number, currency: CurrencyCode, rate: number): string | null {
  if (!isPositive(amount)) return null
  return currency === 'PLN'
    ? `≈ ${formatAmountWithCurrency(listingAmountFromPln(amount, 'EUR', rate), 'EUR')}`
    : `≈ ${formatAmountWithCurrency(plnFromListingAmount(amount, 'EUR', rate), 'PLN')}`
}

export type OfferPriceDisplay = {
  primary: string
  /** The price in the listing's own currency, or the approximate price in the other one. */
  secondary: string | null
  listingCurrency: CurrencyCode
  listingAmount: number
  plnAmount: number
}

export function formatOfferPriceDisplay(offer: OfferAmount): OfferPriceDisplay {
  const { displayAmount, displayCurrency, ...listing } = resolveOfferDisplayAmount(offer)
  const { listingAmount, listingCurrency } = listing
  return {
    primary: formatAmountWithCurrency(displayAmount, displayCurrency),
    secondary:
      displayCurrency === listingCurrency
        ? formatApproxLine(listingAmount, listingCurrency, offer.rate)
        : t('offer.money.inListing', { price: formatAmountWithCurrency(listingAmount, listingCurrency) }),
    ...listing,
  }
}

/** For amounts beside the price, such as a fee. */
export function formatOfferSecondaryAmount(offer: OfferAmount): string {
  const { displayAmount, displayCurrency } = resolveOfferDisplayAmount(offer)
  return formatAmountWithCurrency(displayAmount, displayCurrency)
}

/** Short enough for a price marker on the map; the same for every currency. */
export function formatMarkerPriceCompact(amount: number): string {
  if (!isPositive(amount)) return '—'
  if (amount < 1000) return String(Math.round(amount))
  if (amount < 1_000_000) return `${Math.round(amount / 1000)}k`
  const millions = amount / 1_000_000
  return `${millions.toFixed(millions < 10 ? 1 : 0)}M`
}

/** The price before the discount; null without a discount. */
export function formatListedPriceLabel(
  { price, discountPercent, listPricePln }: { price: ListingPrice; discountPercent: number; listPricePln: number },
  rate: number,
  displayPreference: DisplayCurrency,
): string | null {
  if (discountPercent === 0) return null
  const currency = displayPreference === 'LISTING' ? price.currency : displayPreference
  if (currency === 'PLN') return formatAmountWithCurrency(listPricePln, 'PLN')
  if (displayPreference === 'EUR') {
    return formatAmountWithCurrency(listingAmountFromPln(listPricePln, 'EUR', rate), 'EUR')
  }
  // The listing's EUR price, raised by the ratio of the PLN prices before and after the discount.
  const plnAmount = plnPriceOf(price, rate)
  return formatAmountWithCurrency(price.amount * (plnAmount ? listPricePln / plnAmount : 1), 'EUR')
}
