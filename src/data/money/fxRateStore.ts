import { create } from 'zustand'

import { appState } from '@/platform/appState'

import { DEFAULT_EUR_PLN_RATE } from '@/domain/money/currency'
import { getEurPlnRate } from './eurPlnRate'
import { getFxSessionKey } from './rateDay'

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

const CHECK_MS = 30_000

let isRenewing = false

/** Loads the rate, and again each day when a new one is published. Timers that run for a day stop while phones sleep. */
export function bootstrapFxRateRefresh() {
  const { refresh } = useFxRateStore.getState()
  void refresh()
  if (isRenewing) return
  isRenewing = true
  let rateDay = getFxSessionKey()
  setInterval(() => {
    const today = getFxSessionKey()
    if (today === rateDay) return
    rateDay = today
    void refresh()
  }, CHECK_MS)
  appState.onChange(status => {
    if (status === 'active') void refresh()
  })
}
