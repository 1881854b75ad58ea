import { type Db } from '../lib/database'
import { type Routes } from '../lib/routes'
import { findPreferences } from '../radar/preference'

export const radarAnalyticsRoutes: Routes = (route, { db }) => {
  route('admin', 'GET /api/mobile/v1/admin/radar-analytics', () => {
    const preferences = findPreferences(db, 'true')
    const between = (least: number, below: number) =>
      preferences.filter(({ minMatchThreshold: threshold }) => threshold >= least && threshold < below).length
    return {
      radar: {
        kpis: {
          pushActive: countActiveRadars(db),
          preferencesTotal: preferences.length,
          ...countNotices(db),
        },
        thresholdBands: {
          strict100: between(100, Infinity),
          high85_99: between(85, 100),
          medium70_84: between(70, 85),
          broad50_69: between(50, 70),
        },
        cityDistribution: byCount(preferences.map(({ city }) => city).filter(Boolean)),
      },
    }
  })
}

export const countActiveRadars = (db: Db) =>
  findPreferences(db, 'true').filter(({ pushNotifications }) => pushNotifications).length

/** A notification counts as failed if the user has no registered device. */
const countNotices = (db: Db) =>
  db.one<{ notificationsTotal: number; notificationsFailed: number }>(
    `SELECT count(*) AS notificationsTotal,
       count(*) FILTER (WHERE userId NOT IN (SELECT userId FROM devices)) AS notificationsFailed
     FROM radarNotices WHERE NOT isSimilar`,
  )

function byCount(cities: string[]) {
  const counts = new Map<string, number>()
  for (const city of cities) counts.set(city, (counts.get(city) ?? 0) + 1)
  return [...counts].map(([city, count]) => ({ city, count })).sort((a, b) => b.count - a.count)
}
