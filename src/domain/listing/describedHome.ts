import { fillText } from '@/core/i18n'

import {
  averagePriceForDescription,
  compareWithAverage,
  type CurrencyCode,
  isMarketKnown,
  plnFromListingAmount,
  pricePerSquareMetre,
} from '../money'
import { readLooseNumber } from '../numberReaders'
import { formatPolishNumber } from '../polishNumber'
import { type DescribedPlace, updatePlaceLines } from './describedPlace'
import { type Change, changesBetween, updateLines, writtenTexts } from './generatedLines'
import { PRICE_LABELS, priceText } from './priceSentence'

type Texts = (typeof writtenTexts)[number]

/** Amounts and sizes as they were typed. */
type DescribedHome = DescribedPlace & {
  transactionType: string | null
  propertyType: string | null
  city: string
  area: string
  price: string
  priceCurrency: CurrencyCode
}

/** "820 000 PLN"; empty for null and 0. */
export const formatPlainAmount = (amount: number | null, currency: CurrencyCode = 'PLN'): string =>
  amount ? `${formatPolishNumber(amount)} ${currency}` : ''

/** Compares the price per square metre with the city's average; null for rents and plots, which have none. */
export function describeMarket(home: DescribedHome, rate: number, texts: Texts) {
  if (!isMarketKnown(home)) return null
  const average = averagePriceForDescription(home.city)
  const pricePln = plnFromListingAmount(readLooseNumber(home.price), home.priceCurrency, rate)
  const perMetre = pricePerSquareMetre(pricePln, readLooseNumber(home.area))
  const { percent, level } = compareWithAverage(perMetre ?? average, average)
  const spread = perMetre && {
    offerPrice: formatPolishNumber(perMetre),
    avgPrice: formatPolishNumber(average),
    sign: percent > 0 ? '+' : '',
    percent,
  }
  return { phrases: marketPhrases(texts)[level], spread: spread ? fillText(texts.marketSpread, spread) : '' }
}

/** By price level: a heading, then alternative sentences. */
const marketPhrases = ({ marketHeader, marketOccasion, marketFair, marketPremium }: Texts) => ({
  low: [marketHeader.bargain, ...marketOccasion],
  usual: [marketHeader.fair, ...marketFair],
  high: [marketHeader.premium, ...marketPremium],
})

/**
 * Updates generated lines in the description after a change of the listing. Only lines with a label of the app or the
 * service that still state the old facts are replaced. All other text is the owner's.
 */
export function updateGeneratedText(
  description: string,
  before: DescribedHome,
  now: DescribedHome,
  rate: number,
): string {
  return updateLines(updatePlaceLines(description, before, now), [
    ...changesBetween(priceLines(before), priceLines(now)),
    ...writtenTexts.flatMap(texts => marketChanges(description, before, now, rate, texts)),
  ])
}

/** Same order for every home, because lines are compared by index. */
function priceLines({ priceCurrency, ...home }: DescribedHome): string[] {
  const price = readLooseNumber(home.price)
  const perMetre = pricePerSquareMetre(price, readLooseNumber(home.area))
  const ofTheApp = writtenTexts.flatMap(({ bullets }) => [
    `${bullets.price} ${formatPlainAmount(price, priceCurrency) || '—'}`,
    `${bullets.pricePerSqm} ${formatPlainAmount(perMetre, priceCurrency) || '—'}`,
  ])
  const ofTheService = Object.values(PRICE_LABELS).flatMap(labels =>
    Object.values(labels).map(label => `${label}: ${price ? priceText(price, priceCurrency) : '—'}.`),
  )
  return [...ofTheApp, ...ofTheService]
}

/** A heading counts as written by the app only with its sentence right below. */
function marketChanges(description: string, before: DescribedHome, now: DescribedHome, rate: number, texts: Texts) {
  const market = describeMarket(now, rate, texts)
  if (!market?.spread || market.spread === describeMarket(before, rate, texts)?.spread) return []
  const inTwoLines = ([heading, ...sentences]: string[]) => sentences.map(sentence => `${heading}\n${sentence}`)
  const phrases = inTwoLines(market.phrases)
  const label = texts.marketSpread.slice(0, texts.marketSpread.indexOf('{{'))
  // Found by its label, because the figures depend on the exchange rate of the day it was written.
  const spreads = description.split('\n').flatMap(line => (line.startsWith(label) && /^.*?%\)/.exec(line)) || [])
  return [
    ...Object.values(marketPhrases(texts)).flatMap(level =>
      inTwoLines(level).map((old, index): Change => [old, phrases[index]!]),
    ),
    ...spreads.map((old): Change => [old, market.spread]),
  ]
}
