import { create } from 'zustand'

import { storage } from '@/platform/storage'

import { type DisplayCurrency } from '@/domain/money/currency'

type DisplayCurrencyState = {
  preference: DisplayCurrency
  /** Whether the stored choice has been read. */
  hydrated: boolean
  hydrate: () => Promise<void>
  setPreference: (preference: DisplayCurrency) => void
}

const STORAGE_KEY = '@brontavi_display_currency_v1'

const isDisplayCurrency = (text: string | null): text is DisplayCurrency =>
  text === 'PLN' || text === 'EUR' || text === 'LISTING'

export const useDisplayCurrencyStore = create<DisplayCurrencyState>()((set, get) => ({
  preference: 'PLN',
  hydrated: false,

  hydrate: async () => {
    const untouched = get()
    const stored = await storage.get(STORAGE_KEY)
    // A choice that was made while the storage was being read is the newer one.
    const isRestored = isDisplayCurrency(stored) && get() === untouched
    set(isRestored ? { preference: stored, hydrated: true } : { hydrated: true })
  },

  setPreference: preference => {
    set({ preference })
    void storage.set(STORAGE_KEY, preference)
  },
}))

void useDisplayCurrencyStore.getState().hydrate()
