import { create } from 'zustand'
import { storage } from '@/platform/storage'
import { type LocalePreference, resolveAppLocale, resolveEffectiveLocale } from './deviceLocale'
import { setAppLocale } from './texts'

const STORAGE_KEY = '@brontavi_app_locale_v1'
const preferences: readonly LocalePreference[] = ['system', 'pl', 'en', 'ru']

type AppLocaleState = {
  preference: LocalePreference
  /** The stored preference has been read. */
  hydrated: boolean
  hydrate: () => Promise<void>
  setPreference: (preference: LocalePreference) => Promise<void>
}

export const useAppLocaleStore = create<AppLocaleState>((set, get) => ({
  preference: 'system',
  hydrated: false,
  hydrate: async () => {
    const before = get().preference
    const stored = await storage.get(STORAGE_KEY)
    // A language chosen while the storage was being read is the newer one.
    const chosen = get().preference
    const preference = chosen === before ? (preferences.find(known => known === stored) ?? 'system') : chosen
    set({ preference, hydrated: true })
    setAppLocale(getEffectiveAppLocale())
  },
  setPreference: async preference => {
    set({ preference })
    setAppLocale(getEffectiveAppLocale())
    await storage.set(STORAGE_KEY, preference)
  },
}))

/** The language that "system" stands for at the moment. */
export const getDeviceAppLocale = resolveAppLocale

export const getEffectiveAppLocale = () => resolveEffectiveLocale(useAppLocaleStore.getState().preference)
