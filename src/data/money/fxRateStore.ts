import { create } from 'zustand'

import { appState } from '@/platform/appState'

import { DEFAULT_EUR_PLN_RATE } from '@/domain/money/currency'
import { getEurPlnRate } from './eurPlnRate'
import { getFxSessionKey, msUntilNextFxRefresh } from './rateDay'

type FxRateState = {
  /** PLN for 1 EUR. */
  rate: number
  rateDate: string
  source: string
  refresh: (force?: boolean) => Promise<void>
}

export const useFxRateStore = create<FxRateState>()((set, get) => ({
  rate: DEFAULT_EUR_PLN_RATE,
  rateDate: '',
  source: 'fallback',

  refresh: async (force = false) => {
    const { rate, date, source } = await getEurPlnRate({ force })
    // Even an old rate is better than the built-in one.
    if (source === 'fallback' && get().source !== 'fallback') return
    set({ rate, rateDate: date, source })
  },
}))

const WATCH_INTERVAL_MS = 60_000

/**
 * Calls `onTurn` every day when a new rate is published. Phones may suspend the timer while they sleep, so an interval
 * checks, too; `onTurn` may then run twice.
 */
function startFxRateDailyScheduler(onTurn: () => void) {
  const arm = () => {
    setTimeout(() => {
      onTurn()
      arm()
    }, msUntilNextFxRefresh())
  }
  arm()

  let rateDay = getFxSessionKey()
  setInterval(() => {
    const today = getFxSessionKey()
    if (today === rateDay) return
    rateDay = today
    onTurn()
  }, WATCH_INTERVAL_MS)
}

let isRenewing = false

/** Loads the rate. The first call also starts the daily refresh. */
export function bootstrapFxRateRefresh() {
  const { refresh } = useFxRateStore.getState()
  void refresh()
  if (isRenewing) return
  isRenewing = true
  startFxRateDailyScheduler(() => void refresh(true))
  appState.onChange(status => {
    if (status === 'active') void refresh()
  })
}
