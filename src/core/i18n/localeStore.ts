import { create } from 'zustand'
import { savedChoice } from '../saved'
import { type LocalePreference, resolveAppLocale, resolveEffectiveLocale } from './deviceLocale'
import { setAppLocale } from './texts'

const savedLocale = savedChoice<LocalePreference>('@brontavi_app_locale_v1', ['system', 'pl', 'en', 'ru'])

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
    const saved = await savedLocale.load()
    set({ preference: saved ?? get().preference, hydrated: true })
    setAppLocale(getEffectiveAppLocale())
  },
  setPreference: async preference => {
    set({ preference })
    setAppLocale(getEffectiveAppLocale())
    await savedLocale.save(preference)
  },
}))

/** The language that "system" stands for at the moment. */
export const getDeviceAppLocale = resolveAppLocale

const getEffectiveAppLocale = () => resolveEffectiveLocale(useAppLocaleStore.getState().preference)
