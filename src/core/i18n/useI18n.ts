import { createContext, useContext, useSyncExternalStore } from 'react'
import { type AppLocale } from '@/i18n'
import { getAppLocale, setAppLocale, subscribeAppLocale, type Translate, translate } from './texts'

// A function of its own for each language, so that what a screen derives from `t` is made anew after a switch.
const translators: Record<AppLocale, Translate> = {
  pl: (key, params) => translate('pl', key, params),
  en: (key, params) => translate('en', key, params),
  ru: (key, params) => translate('ru', key, params),
}

/**
 * For a part of the app that speaks one language whatever the user chose; only Polish is sure to be loaded. What is put
 * into words outside of components, such as `failureText`, doesn't know of it.
 */
export const FixedLocale = createContext<'pl' | null>(null)

/** The current language and its texts; the screen is drawn again when the language changes. */
export function useI18n() {
  const appLocale = useSyncExternalStore(subscribeAppLocale, getAppLocale)
  const locale = useContext(FixedLocale) ?? appLocale
  return { locale, t: translators[locale], setLocale: setAppLocale }
}
