import { plural } from '@/core/i18n'
import { formatPolishNumber } from '@/domain/polishNumber'

/** The word that goes with a count, by Polish rules whatever the app's language. */
export const wordFor = (count: number, one: string, few: string, many: string): string =>
  plural(count, { one, few, many }, 'pl')

/** "2 oferty": the count and its word. */
export const formatCount = (count: number, ...forms: [one: string, few: string, many: string]): string =>
  `${formatPolishNumber(count)} ${wordFor(count, ...forms)}`

export const countedOffers = (count: number): string => formatCount(count, 'oferta', 'oferty', 'ofert')
