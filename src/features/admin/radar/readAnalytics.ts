import { asRecord, type JsonRecord, readText } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

export type RadarAnalytics = {
  activeRadars: number
  preferences: number
  notices: number
  failedNotices: number
  /** Percent of the notifications that didn't fail. */
  health: number
  /** Number of preferences by match threshold. */
  thresholds: { strict: number; high: number; medium: number; broad: number }
  cities: readonly { city: string; count: number }[]
}

/** Null unless the response reports `success`. */
export function readRadarAnalytics(answer: unknown): RadarAnalytics | null {
  const { success, radar } = asRecord(answer)
  if (success !== true) return null
  const { kpis, thresholdBands, cityDistribution } = asRecord(radar)
  const [figures, bands] = [asRecord(kpis), asRecord(thresholdBands)]
  const notices = readNumberOrZero(figures.notificationsTotal)
  const failedNotices = readNumberOrZero(figures.notificationsFailed)
  return {
    activeRadars: readNumberOrZero(figures.pushActive),
    preferences: readNumberOrZero(figures.preferencesTotal),
    notices,
    failedNotices,
    health: notices > 0 ? Math.max(0, 100 - (failedNotices / notices) * 100) : 100,
    thresholds: {
      strict: readNumberOrZero(bands.strict100),
      high: readNumberOrZero(bands.high85_99),
      medium: readNumberOrZero(bands.medium70_84),
      broad: readNumberOrZero(bands.broad50_69),
    },
    cities: (Array.isArray(cityDistribution) ? cityDistribution : []).map(readCity),
  }
}

const readCity = (json: JsonRecord) => {
  const { city, count } = asRecord(json)
  return { city: readText(city), count: readNumberOrZero(count) }
}
