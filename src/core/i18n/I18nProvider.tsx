import { type PropsWithChildren, useEffect } from 'react'
import { appState } from '@/platform/appState'
import { resolveAppLocale } from './deviceLocale'
import { useAppLocaleStore } from './localeStore'
import { setAppLocale } from './texts'

/** Reads the user's language at start and follows the device's language for those who chose none. */
export function I18nProvider({ children }: PropsWithChildren) {
  const hydrated = useAppLocaleStore(state => state.hydrated)

  useEffect(() => {
    void useAppLocaleStore.getState().hydrate()
  }, [])

  useEffect(() => {
    if (!hydrated) return
    return appState.onChange(status => {
      const followsDevice = useAppLocaleStore.getState().preference === 'system'
      if (status === 'active' && followsDevice) setAppLocale(resolveAppLocale())
    })
  }, [hydrated])

  return children
}
