import { type AppLocale } from '@/i18n'
import { getLocales } from '@/platform/locale'

export type LocalePreference = 'system' | AppLocale

const languageOf = (tag: string | undefined) => tag?.split('-')[0]

function dateFormatLocale() {
  try {
    return new Intl.DateTimeFormat().resolvedOptions().locale
  } catch {
    return undefined
  }
}

/** Only the device's first language counts. Polish if the device names none. */
export function getDeviceLanguageCode() {
  const [first] = getLocales()
  const code = first?.languageCode || languageOf(first?.languageTag) || languageOf(dateFormatLocale()) || 'pl'
  return code.toLowerCase()
}

export function resolveAppLocale(): AppLocale {
  const code = getDeviceLanguageCode()
  return code === 'pl' || code === 'ru' ? code : 'en'
}

export const resolveEffectiveLocale = (preference: LocalePreference) =>
  preference === 'system' ? resolveAppLocale() : preference

/** Language tag for `Intl`. */
export function localeToDateFormat(locale: AppLocale) {
  if (locale === 'pl') return 'pl-PL'
  return locale === 'ru' ? 'ru-RU' : 'en-US'
}
