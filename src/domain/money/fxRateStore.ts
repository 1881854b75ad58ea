import { create } from 'zustand'

import { appState } from '@/platform/appState'

import { DEFAULT_EUR_PLN_RATE } from './currency'
import { type EurPlnRate, getEurPlnRate } from './eurPlnRate'
import { getFxSessionKey, msUntilNextFxRefresh } from './rateDay'

type FxRateState = {
  /** PLN for 1 EUR. */
  rate: number
  rateDate: string
  source: string
  sessionKey: string
  loading: boolean
  refresh: (force?: boolean) => Promise<EurPlnRate>
  applySnapshot: (snapshot: Omit<EurPlnRate, 'sessionKey'>, sessionKey?: string) => void
}

export const useFxRateStore = create<FxRateState>()((set, get) => ({
  rate: DEFAULT_EUR_PLN_RATE,
  rateDate: '',
  source: 'fallback',
  sessionKey: '',
  loading: false,

  refresh: async (force = false) => {
    set({ loading: true })
    const found = await getEurPlnRate({ force })
    // A real rate, even an old one, is nearer to the truth than the built-in one.
    if (found.source === 'fallback' && get().source !== 'fallback') set({ loading: false })
    else get().applySnapshot(found, found.sessionKey)
    const { rate, rateDate, source, sessionKey } = get()
    return { rate, date: rateDate, source, sessionKey }
  },

  applySnapshot: ({ rate, date, source }, sessionKey) =>
    set(held => ({
      rate,
      rateDate: date,
      source: source || 'NBP',
      sessionKey: sessionKey || held.sessionKey,
      loading: false,
    })),
}))

const WATCH_INTERVAL_MS = 60_000

let nextTurn: ReturnType<typeof setTimeout> | undefined
let watch: ReturnType<typeof setInterval> | undefined

/**
 * Calls back when a new rate is out, every day. The watch beside the timer is for phones that sleep through it, so a
 * turn may be told twice.
 */
export function startFxRateDailyScheduler(onTurn: () => void) {
  const arm = () => {
    clearTimeout(nextTurn)
    nextTurn = setTimeout(() => {
      onTurn()
      arm()
    }, msUntilNextFxRefresh())
  }
  arm()
  watch ??= watchRateDay(onTurn)
}

function watchRateDay(onTurn: () => void) {
  let rateDay = getFxSessionKey()
  return setInterval(() => {
    const today = getFxSessionKey()
    if (today === rateDay) return
    rateDay = today
    onTurn()
  }, WATCH_INTERVAL_MS)
}

export function stopFxRateDailyScheduler() {
  clearTimeout(nextTurn)
  clearInterval(watch)
  watch = undefined
}

let isRenewing = false

/** Loads the rate and, from the first call on, keeps it fresh for as long as the app runs. */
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
