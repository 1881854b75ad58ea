import { create } from 'zustand'

import { savedChoice } from '@/core/saved'
import { type DisplayCurrency } from '@/domain/money/currency'

type DisplayCurrencyState = {
  preference: DisplayCurrency
  /** Whether the stored choice has been read. */
  hydrated: boolean
  hydrate: () => Promise<void>
  setPreference: (preference: DisplayCurrency) => void
}

const savedCurrency = savedChoice<DisplayCurrency>('@brontavi_display_currency_v1', ['PLN', 'EUR', 'LISTING'])

export const useDisplayCurrencyStore = create<DisplayCurrencyState>()((set, get) => ({
  preference: 'PLN',
  hydrated: false,

  hydrate: async () => {
    const saved = await savedCurrency.load()
    set({ preference: saved ?? get().preference, hydrated: true })
  },

  setPreference: preference => {
    set({ preference })
    void savedCurrency.save(preference)
  },
}))

void useDisplayCurrencyStore.getState().hydrate()
