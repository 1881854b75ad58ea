/*
 * Picks the translated noun and verb that go with a number of listings.
 */
import { plural, t } from '@/core/i18n'

/** The word for so many listings. */
export const pluralOffers = (count: number): string =>
  t(plural(count, { one: 'radar.plural.offerOne', few: 'radar.plural.offerFew', many: 'radar.plural.offerMany' }))

/**
 * The sign is ignored, so -1 takes the singular.
 */
export const radarMatchesVerb = (count: number): string =>
  t(Math.abs(count) === 1 ? 'radar.plural.matchesVerbOne' : 'radar.plural.matchesVerbMany')
