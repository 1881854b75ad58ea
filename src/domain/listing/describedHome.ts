import { fillText } from '@/core/i18n'

import {
  averageInDescriptions,
  compareWithAverage,
  type CurrencyCode,
  isMarketKnown,
  plnFromListingAmount,
  pricePerSquareMetre,
} from '../money'
import { readLooseNumber } from '../numberReaders'
import { formatPolishNumber } from '../polishNumber'
import { type DescribedPlace, describePlaceAs, writtenTexts } from './describedPlace'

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

/** "820 000 PLN"; empty for nothing. */
export const writeAmount = (amount: number | null, currency: CurrencyCode = 'PLN'): string =>
  amount ? `${formatPolishNumber(amount)} ${currency}` : ''

/** How the price of a square metre compares with the city's average; null where no average says anything about it. */
export function describeMarket(home: DescribedHome, rate: number, texts: Texts) {
  if (!isMarketKnown(home)) return null
  const average = averageInDescriptions(home.city)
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

/** For each level a heading, then as many sentences to choose from. */
const marketPhrases = ({ marketHeader, marketOccasion, marketFair, marketPremium }: Texts) => ({
  low: [marketHeader.bargain, ...marketOccasion],
  usual: [marketHeader.fair, ...marketFair],
  high: [marketHeader.premium, ...marketPremium],
})

const AMOUNT = /\d[\d\s]*(?:PLN|EUR)/
/** As the service writes it at the beginning of a paragraph: "Cena: 820 000 zł." */
const SENTENCE = /^([\p{L} ]+: )\d[\d\u00a0]*\u00a0(?:zł|€)(?=\.)/u

/** What a description says of the place and the price is what the listing says. All other words stay. */
export function describeAs(home: DescribedHome, description: string, rate: number): string {
  const { priceCurrency } = home
  const price = readLooseNumber(home.price)
  const text = describePlaceAs(home, description)
  // Another price is about to be typed.
  if (price <= 0) return text
  const perMetre = pricePerSquareMetre(price, readLooseNumber(home.area))
  const inSentence = `${formatPolishNumber(price)}\u00a0${priceCurrency === 'EUR' ? '€' : 'zł'}`

  const follow = (line: string, texts: Texts): string => {
    const { bullets, marketSpread } = texts
    if (line.startsWith(bullets.price)) return line.replace(AMOUNT, writeAmount(price, priceCurrency))
    if (line.startsWith(bullets.pricePerSqm)) return line.replace(AMOUNT, writeAmount(perMetre, priceCurrency) || '$&')
    const market = describeMarket(home, rate, texts)
    if (!market) return line
    if (line.startsWith(marketSpread.slice(0, marketSpread.indexOf('{{')))) return market.spread || line
    const index = Math.max(...Object.values(marketPhrases(texts)).map(phrases => phrases.indexOf(line)))
    return market.phrases[index] ?? line
  }
  return text
    .split('\n')
    .map(line => writtenTexts.reduce(follow, line).replace(SENTENCE, `$1${inSentence}`))
    .join('\n')
}
