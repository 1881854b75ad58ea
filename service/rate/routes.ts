/*
 * Serves the EUR/PLN rate from the settings with its day. Before 8:00, eight hours are taken off:
 * 7:59 normally becomes 23:59 of the previous day.
 */
import { readWarsawClock } from '@/core/dates/warsawClock'

import { type Routes } from '../lib/routes'
import { HOUR, warsawDay } from '../lib/time'

/** A new rate applies from 8:00 Warsaw time. */
export const rateDay = (now: number) => warsawDay(readWarsawClock(now).hour < 8 ? now - 8 * HOUR : now)

export const rateRoutes: Routes = (route, { clock, settings }) => {
  route('open', ['GET /api/fx/eur-pln', 'GET /api/mobile/v1/fx/eur-pln'], () => ({
    rate: settings.eurPlnRate,
    date: rateDay(clock.now()),
    source: 'SERVICE',
  }))
}
