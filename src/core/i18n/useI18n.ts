import { useSyncExternalStore } from 'react'
import { type AppLocale } from '@/i18n'
import { getAppLocale, setAppLocale, subscribeAppLocale, t, type Translate } from './texts'

// A function of its own for each language, so that what a screen derives from `t` is made anew after a switch.
const translators: Record<AppLocale, Translate> = {
  pl: (key, params) => t(key, params),
  en: (key, params) => t(key, params),
  ru: (key, params) => t(key, params),
}

/** The current language and its texts; the screen is drawn again when the language changes. */
export function useI18n() {
  const locale = useSyncExternalStore(subscribeAppLocale, getAppLocale)
  return { locale, t: translators[locale], setLocale: setAppLocale }
}
