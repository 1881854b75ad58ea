import { asRecord, firstPresent, isRecord, type JsonRecord, readDecimal } from '@/core/read'

import { isPositive, readNumberOrZero, tidyNumber } from '../numberReaders'
import { type CurrencyCode, DEFAULT_EUR_PLN_RATE, normalizeListingCurrency, plnFromListingAmount } from './currency'

/** The price in a listing; both amounts are 0 without one. */
export type ListingPrice = {
  /** In the listing's own currency. */
  amount: number
  currency: CurrencyCode
  /** PLN price from the service, which wins over a conversion; 0 if missing. */
  servicePln: number
}

/** `amount` is in the listing's own currency; both amounts are 0 without a price. */
export type OfferListingPrice = { amount: number; currency: CurrencyCode; plnAmount: number }

const positiveOrZero = (amount: number) => (isPositive(amount) ? amount : 0)

const CURRENCY_AT_END = /(?:zł|pln|eur|€)\.?$/i

/** Strict: allows grouped digits, a decimal comma and a currency. NaN for any other text. */
export function parseOfferNumericPrice(value: unknown): number {
  if (typeof value === 'number') return value
  if (typeof value !== 'string') return NaN
  const text = tidyNumber(value).replace(CURRENCY_AT_END, '')
  return text ? readDecimal(text) : 0
}

export function readListingPrice(offer: JsonRecord): ListingPrice {
  const { priceAmount, price_amount, price, listingPrice, pricePln, price_pln } = offer
  return {
    amount: positiveOrZero(parseOfferNumericPrice(priceAmount ?? price_amount ?? price ?? listingPrice)),
    currency: normalizeListingCurrency(offer.priceCurrency ?? offer.price_currency ?? offer.currency),
    servicePln: Math.round(positiveOrZero(parseOfferNumericPrice(pricePln ?? price_pln))),
  }
}

export const plnPriceOf = ({ amount, currency, servicePln }: ListingPrice, rate: number): number =>
  servicePln || plnFromListingAmount(amount, currency, rate)

export function resolveOfferListingPrice(offer: unknown, rate = DEFAULT_EUR_PLN_RATE): OfferListingPrice {
  const price = readListingPrice(asRecord(offer))
  return { amount: price.amount, currency: price.currency, plnAmount: plnPriceOf(price, rate) }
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
