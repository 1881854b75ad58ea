import { firstPresent, isRecord, readDecimal } from '@/core/read'

import { isPositive, readNumberOrZero, tidyNumber } from '../numberReaders'
import { type CurrencyCode, DEFAULT_EUR_PLN_RATE, normalizeListingCurrency, plnFromListingAmount } from './currency'

/** `amount` is in the listing's own currency; both amounts are 0 when there is no price. */
export type OfferListingPrice = { amount: number; currency: CurrencyCode; plnAmount: number }

const positiveOrZero = (amount: number) => (isPositive(amount) ? amount : 0)

/** Strict: digits grouped by blanks and a decimal comma are fine, anything else beside the number gives NaN. */
export function parseOfferNumericPrice(value: unknown): number {
  if (typeof value === 'number') return value
  if (typeof value !== 'string') return NaN
  const text = tidyNumber(value)
  return text ? readDecimal(text) : 0
}

export function resolveOfferListingPrice(offer: unknown, rate = DEFAULT_EUR_PLN_RATE): OfferListingPrice {
  if (!isRecord(offer)) return { amount: 0, currency: 'PLN', plnAmount: 0 }
  const currency = normalizeListingCurrency(firstPresent(offer.priceCurrency, offer.price_currency, offer.currency))
  const { priceAmount, price_amount, price, listingPrice } = offer
  const amount = positiveOrZero(parseOfferNumericPrice(firstPresent(priceAmount, price_amount, price, listingPrice)))
  const servicePln = positiveOrZero(parseOfferNumericPrice(firstPresent(offer.pricePln, offer.price_pln)))
  return {
    amount,
    currency,
    plnAmount: servicePln ? Math.round(servicePln) : plnFromListingAmount(amount, currency, rate),
  }
}

/** The price fields of a listing that is being saved. */
export type OfferPricePayload = { price: string; priceAmount: number; priceCurrency: CurrencyCode; pricePln: number }

export function buildOfferPricePayload({
  priceString,
  priceCurrency,
  rate,
}: {
  priceString: string
  priceCurrency: CurrencyCode
  rate: number
}): OfferPricePayload {
  const priceAmount = Math.round(positiveOrZero(parseOfferNumericPrice(priceString)))
  return {
    price: String(priceAmount),
    priceAmount,
    priceCurrency,
    pricePln: plnFromListingAmount(priceAmount, priceCurrency, rate),
  }
}

/** `listPricePln` is the price before the discount. */
export type OfferPriceDiscount = { isDiscounted: boolean; discountPercent: number; listPricePln: number }

export function resolveOfferPriceDiscount(offer: unknown): OfferPriceDiscount {
  if (!isRecord(offer)) return { isDiscounted: false, discountPercent: 0, listPricePln: 0 }
  const discountPercent = readNumberOrZero(offer.priceDiscountPercent)
  const listPricePln = readNumberOrZero(firstPresent(offer.listPricePln, offer.previousPrice, offer.oldPrice))
  return {
    isDiscounted: Boolean(offer.isDiscounted) && discountPercent > 0 && listPricePln > 0,
    discountPercent,
    listPricePln,
  }
}
