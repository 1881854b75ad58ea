export type { AppLocale, TextKey } from '@/i18n'
export { formatDays, pluralNew, pluralOffers, radarMatchesVerb } from './countWords'
export { type LocalePreference, localeToDateFormat, resolveAppLocale } from './deviceLocale'
export { I18nProvider } from './I18nProvider'
export { getDeviceAppLocale, useAppLocaleStore } from './localeStore'
export { plural } from './plural'
export {
  fillText,
  getAppLocale,
  memberKey,
  setAppLocale,
  subscribeAppLocale,
  t,
  type TextParams,
  type Translate,
} from './texts'
export { FixedLocale, useI18n } from './useI18n'
