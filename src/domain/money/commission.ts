/*
 * Turns typed or stored commission values into percentages and amounts, and those into texts. The
 * percentage leads: an amount typed instead is divided by the price, rounded to four decimals and
 * put through the same validation. Validation returns refusals as values with a code and a
 * translated message, while the previews fall back to 0 or null so that half-typed input can be
 * handled. For a listing, the percentage is read from its JSON and the amount is computed from the
 * price.
 */
import { t } from '@/core/i18n'
import { asRecord, firstFilled, isRecord, readDecimal } from '@/core/read'

import { type Offer } from '../listing/offer'
import { isPositive, tidyNumber } from '../numberReaders'
import { formatPolishNumber } from '../polishNumber'
import { type DisplayCurrency } from './currency'
import { type ListingPrice, plnPriceOf } from './listingPrice'
import { formatCurrencySuffix, formatOfferSecondaryAmount } from './priceTexts'

/**
 * A declared "no commission", as opposed to null, which means that no percentage could be read.
 */
export const AGENT_COMMISSION_ZERO_PERCENT = 0
/** Minimum for an agent who charges a commission; there is no maximum. */
export const AGENT_COMMISSION_MIN_PERCENT = 0.5
export const AGENT_COMMISSION_STEP_PERCENT = 0.25
export const AGENT_COMMISSION_DEFAULT_PERCENT = 2.5

const roundToFourDecimals = (value: number) => Math.round(value * 10_000) / 10_000

/**
 * Replaces just the first comma, so "1,2,3" stays unreadable and gives null. Negative numbers
 * pass, so callers have to check the range.
 */
export function parseAgentCommissionPercent(value: unknown): number | null {
  const percent = typeof value === 'string' ? readDecimal(value.replace(',', '.')) : value
  return typeof percent === 'number' && Number.isFinite(percent) ? percent : null
}

/** Reads the number at the beginning of a text, so a currency behind it is allowed. NaN if there is none. */
export function parseOfferNumeric(value: unknown): number {
  // `parseFloat` stops at the first character that doesn't fit: "12 500,50 zł" gives 12500.5 after
  // tidying.
  const number = typeof value === 'string' ? parseFloat(tidyNumber(value)) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : NaN
}

export const roundToQuarter = (value: number) => Math.round(value * 4) / 4

/**
 * Strict comparison: the text "0" is not zero here, so parse the value first.
 */
export const isZeroCommissionPercent = (value: unknown) => value === AGENT_COMMISSION_ZERO_PERCENT

/**
 * Coarser than the value itself: 1.13 reads as "1,25%". Don't parse the label back.
 */
export function formatPercentLabel(percent: number): string {
  if (!Number.isFinite(percent)) return '—'
  return `${String(roundToQuarter(percent)).replace('.', ',')}%`
}

export const formatPlnAmount = (amount: number) => `${isPositive(amount) ? formatPolishNumber(amount) : 0} PLN`

type CommissionRefusal = { ok: false; errorCode: 'EMPTY' | 'INVALID_NUMBER' | 'OUT_OF_RANGE'; message: string }
/**
 * Check `ok` first: it decides whether there is a `percent` or an `errorCode` with its message.
 */
export type AgentCommissionValidation = { ok: true; percent: number } | CommissionRefusal

const refuse = (errorCode: CommissionRefusal['errorCode'], message: string): CommissionRefusal => ({
  ok: false,
  errorCode,
  message,
})

export function validateAgentCommissionPercent(value: unknown): AgentCommissionValidation {
  const percent = parseAgentCommissionPercent(value)
  if (percent === null) {
    // The parser gives null for blank and for unreadable input, so the raw value has to tell them
    // apart: "  " is EMPTY, "2,5%" is INVALID_NUMBER.
    return firstFilled(value) === undefined
      ? refuse('EMPTY', t('offer.money.commission.missing'))
      : refuse('INVALID_NUMBER', t('offer.money.commission.noNumber'))
  }
  // Refuses negative numbers and the gap between 0 and 0.5. Without the exception for 0, "no
  // commission" couldn't be saved.
  if (percent !== AGENT_COMMISSION_ZERO_PERCENT && percent < AGENT_COMMISSION_MIN_PERCENT) {
    const min = formatPercentLabel(AGENT_COMMISSION_MIN_PERCENT)
    return refuse('OUT_OF_RANGE', t('offer.money.commission.tooSmall', { min }))
  }
  // Rounded after the range check, so 0.49999 is refused although it would round to 0.5.
  return { ok: true, percent: roundToFourDecimals(percent) }
}

/** In the currency of the price. */
export function computeAgentCommissionAmount(price: unknown, percent: number | null): number {
  const amount = parseOfferNumeric(price)
  // An unreadable price is NaN, which fails `> 0` and ends as 0. The result is whole: 2.5% of 333
  // 333 is 8333.325, returned as 8333.
  return percent !== null && Number.isFinite(percent) && amount > 0 ? Math.round((amount * percent) / 100) : 0
}

/** The exact percentage of a typed amount; null without a valid price or amount. */
export function previewPercentFromAmountDraft(price: unknown, amount: unknown): number | null {
  const whole = parseOfferNumeric(price)
  const share = parseOfferNumeric(amount)
  // NaN fails both comparisons. A price of 0 is excluded as a divisor, but an amount of 0 is valid
  // and gives 0%.
  return whole > 0 && share >= 0 ? (share / whole) * 100 : null
}

/**
 * Rounded like a validated percentage, so the two can be compared with `===`.
 */
export function percentFromCommissionAmount(price: unknown, amount: unknown): number | null {
  const percent = previewPercentFromAmountDraft(price, amount)
  return percent === null ? null : roundToFourDecimals(percent)
}

/** The percentage, and the amount in whole units of the price. */
export function commissionAmountInputToPercent(price: unknown, amount: unknown) {
  const percent = percentFromCommissionAmount(price, amount)
  return percent === null ? null : { percent, amount: Math.round(parseOfferNumeric(amount)) }
}

type AgentCommissionInput = {
  /** Which field the user filled in; anything but "amount" means the percent. */
  mode: string
  percentRaw: unknown
  /**
   * Used, like the amount, if `mode` is "amount"; the percentage is ignored then.
   */
  priceRaw: unknown
  amountRaw: unknown
}

export function resolveAgentCommissionPercentForSave(input: AgentCommissionInput): AgentCommissionValidation {
  if (input.mode !== 'amount') return validateAgentCommissionPercent(input.percentRaw)
  const percent = percentFromCommissionAmount(input.priceRaw, input.amountRaw)
  // Null can come from the price or from the amount, so one message names both.
  return percent === null
    ? refuse('INVALID_NUMBER', t('offer.money.commission.noAmount'))
    : validateAgentCommissionPercent(percent)
}

/** Incomplete input, such as "2," or ",5". */
export const isIncompleteCommissionPercentDraft = (text: string) => /^[.,]|[.,]$/.test(text.trim())

export function shouldWarnCommissionPercentDraft(text: string, { isFocused }: { isFocused: boolean }): boolean {
  // Blank and incomplete texts stay without a warning even after the field has lost focus.
  if (isFocused || text.trim() === '' || isIncompleteCommissionPercentDraft(text)) return false
  return !validateAgentCommissionPercent(text).ok
}

export function previewAmountFromPercentDraft(price: unknown, text: string): number {
  // Cuts a separator at the end, so "2," previews as 2%. One at the start remains and gives 0
  // below.
  const typed = isIncompleteCommissionPercentDraft(text) ? text.trim().replace(/[.,]$/, '') : text
  return /^[.,]/.test(typed) ? 0 : computeAgentCommissionAmount(price, parseAgentCommissionPercent(typed))
}

/**
 * The order is the precedence: the first name with a usable percentage wins.
 */
const PERCENT_NAMES = [
  'agentCommissionPercent',
  'agent_commission_percent',
  'commissionPercent',
  'commission_percent',
  'agencyCommissionPercent',
  'agency_commission_percent',
]

/** The commission in a listing's JSON; null if it has none. */
export function extractAgentCommissionPercent(offer: unknown): number | null {
  if (!isRecord(offer)) return null
  const percents = PERCENT_NAMES.map(name => parseAgentCommissionPercent(offer[name]))
  // Skips negative values as well as unreadable ones, but accepts 0 as a declared commission.
  return percents.find(percent => percent !== null && percent >= 0) ?? null
}

export type OfferAgentCommission = {
  percent: number
  /** In the currency of the price. */
  amount: number
  /**
   * Rounded to quarters, unlike `percent`.
   */
  percentLabel: string
  amountLabel: string
  companyName: string | null
  isZero: boolean
}

export function describeOfferAgentCommission(offer: unknown, price?: unknown): OfferAgentCommission | null {
  const percent = extractAgentCommissionPercent(offer)
  if (!isRecord(offer) || percent === null) return null
  const isZero = isZeroCommissionPercent(percent)
  // A price passed in replaces the listing's own.
  const wholePrice = parseOfferNumeric(price ?? offer.price)
  // 0% needs no price, because its amount is 0 whatever the price.
  if (!isZero && !isPositive(wholePrice)) return null
  const amount = computeAgentCommissionAmount(wholePrice, percent)
  return {
    percent,
    amount,
    percentLabel: formatPercentLabel(percent),
    amountLabel: !isZero && amount < 1 ? '< 1 PLN' : formatPlnAmount(amount),
    companyName: offerCompanyName(offer),
    isZero,
  }
}

function offerCompanyName(offer: Offer): string | null {
  // `firstFilled` takes these in order, after the listing's own company names: user, owner,
  // seller.
  const people = [offer.user, offer.owner, offer.seller].map(person => asRecord(person).companyName)
  const name = firstFilled(offer.companyName, offer.company_name, ...people)
  return typeof name === 'string' ? name.trim() : null
}

/** The commission in the currency that the user sees. */
export function formatCommissionAmountForDisplay(
  percent: number,
  price: ListingPrice,
  displayPreference: DisplayCurrency,
  rate: number,
): string {
  const amount = computeAgentCommissionAmount(price.amount, percent)
  if (amount === 0) return `0 ${formatCurrencySuffix(displayPreference === 'EUR' ? 'EUR' : 'PLN')}`
  // Computed from the PLN price, because `amount` is rounded to whole euros.
  const pricePln = computeAgentCommissionAmount(plnPriceOf(price, rate), percent)
  // For 2.5% of 100 000 EUR with a service price of 431 000 PLN, `amount` is 2500 and `pricePln`
  // 10 775.
  return formatOfferSecondaryAmount({ amount, listingCurrency: price.currency, pricePln, displayPreference, rate })
}
