import { type TextKey } from '@/i18n'

import { plural, type PluralForms } from './plural'
import { t } from './texts'

const wordFor = (forms: PluralForms<TextKey>) => (count: number) => t(plural(count, forms), { count })

/** "listing" or "listings". */
export const pluralOffers = wordFor({
  one: 'radar.plural.offerOne',
  few: 'radar.plural.offerFew',
  many: 'radar.plural.offerMany',
})

/** The verb in "5 listings match". */
export const radarMatchesVerb = wordFor({
  one: 'radar.plural.matchesVerbOne',
  few: 'radar.plural.matchesVerbFew',
  many: 'radar.plural.matchesVerbMany',
})

/** "new" in "5 new listings". */
export const pluralNew = wordFor({
  one: 'radar.plural.newOne',
  few: 'radar.plural.newFew',
  many: 'radar.plural.newMany',
})

/** "30 days". */
export const formatDays = wordFor({
  one: 'common.units.daysOne',
  few: 'common.units.daysFew',
  many: 'common.units.daysMany',
})
