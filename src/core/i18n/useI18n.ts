import { createContext, useContext, useSyncExternalStore } from 'react'
import { type AppLocale } from '@/i18n'
import { getAppLocale, setAppLocale, subscribeAppLocale, type Translate, translate } from './texts'

// One function for each language: `t` changes with the language, so that memoized values are computed again.
const translators: Record<AppLocale, Translate> = {
  pl: (key, params) => translate('pl', key, params),
  en: (key, params) => translate('en', key, params),
  ru: (key, params) => translate('ru', key, params),
}

/**
 * Sets the language for a part of the app, whatever the user chose. Only Polish, because its texts are always loaded.
 * Doesn't apply to texts made outside of components, such as by `failureText`.
 */
export const FixedLocale = createContext<'pl' | null>(null)

/** The current language and its texts. Re-renders the component when the language changes. */
export function useI18n() {
  const appLocale = useSyncExternalStore(subscribeAppLocale, getAppLocale)
  const locale = useContext(FixedLocale) ?? appLocale
  return { locale, t: translators[locale], setLocale: setAppLocale }
}
