import { type PropsWithChildren, useEffect } from 'react'
import { appState } from '@/platform/appState'
import { setDocumentLanguage } from '@/platform/locale'
import { resolveAppLocale } from './deviceLocale'
import { useAppLocaleStore } from './localeStore'
import { setAppLocale } from './texts'
import { useI18n } from './useI18n'

/** Loads the user's language at start. Users who chose none get the language of the device, also when it changes. */
export function I18nProvider({ children }: PropsWithChildren) {
  const hydrated = useAppLocaleStore(state => state.hydrated)
  const { locale } = useI18n()

  useEffect(() => {
    void useAppLocaleStore.getState().hydrate()
  }, [])

  useEffect(() => setDocumentLanguage(locale), [locale])

  useEffect(() => {
    if (!hydrated) return
    return appState.onChange(status => {
      const followsDevice = useAppLocaleStore.getState().preference === 'system'
      if (status === 'active' && followsDevice) setAppLocale(resolveAppLocale())
    })
  }, [hydrated])

  return children
}
