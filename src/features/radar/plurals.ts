import { t } from '@/core/i18n'

/** The word for so many listings. */
export function pluralOffers(count: number): string {
  const number = Math.abs(count)
  if (number === 1) return t('radar.plural.offerOne')
  const lastDigit = number % 10
  const isTeen = number % 100 >= 10 && number % 100 <= 19
  return t(lastDigit >= 2 && lastDigit <= 4 && !isTeen ? 'radar.plural.offerFew' : 'radar.plural.offerMany')
}

export const radarMatchesVerb = (count: number): string =>
  t(Math.abs(count) === 1 ? 'radar.plural.matchesVerbOne' : 'radar.plural.matchesVerbMany')
