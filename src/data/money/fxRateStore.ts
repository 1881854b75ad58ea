import { create } from 'zustand'

import { appState } from '@/platform/appState'

import { DEFAULT_EUR_PLN_RATE } from '@/domain/money/currency'
import { getEurPlnRate } from './eurPlnRate'

type FxRateState = {
  /** PLN for 1 EUR. */
  rate: number
  rateDate: string
  source: string
  refresh: () => Promise<void>
}

export const useFxRateStore = create<FxRateState>()((set, get) => ({
  rate: DEFAULT_EUR_PLN_RATE,
  rateDate: '',
  source: 'fallback',

  refresh: async () => {
    const { rate, date, source } = await getEurPlnRate()
    // Even an old rate is better than the built-in one.
    if (source === 'fallback' && get().source !== 'fallback') return
    set({ rate, rateDate: date, source })
  },
}))

const CHECK_MS = 60_000

let isRenewing = false

/**
 * Loads the rate, and again each day when a new one is published. `refresh` makes no request while the stored rate is
 * valid, and repeats a failed one. A single timer for the whole day would stop while the phone sleeps.
 */
export function bootstrapFxRateRefresh() {
  const { refresh } = useFxRateStore.getState()
  void refresh()
  if (isRenewing) return
  isRenewing = true
  setInterval(() => void refresh(), CHECK_MS)
  appState.onChange(status => {
    if (status === 'active') void refresh()
  })
}
