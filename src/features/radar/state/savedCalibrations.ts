import { asRecord, isRecord } from '@/core/read'
import { savedRecord } from '@/core/saved'
import { parseJson } from '@/core/values'
import { type MapBounds } from '@/domain/search'
import { storage } from '@/platform/storage'

import { DEFAULT_RADAR_FILTERS, isRadarFactoryDefaults, type RadarFilters } from '../matching/filters'
import { type Calibration, isSameCalibration } from './calibration'
import { buildRadarRecentLabels } from './scopeTexts'

const COMMITTED_KEY = '@brontavi_radar_committed_v1'
const RECENT_KEY = '@brontavi_radar_recent_areas_v1'
const MAX_RECENT = 3

/** May come from an older version, which didn't know every field. */
type StoredCalibration = { filters: Partial<RadarFilters>; mapBounds: MapBounds | null }

/** Fills missing fields with the defaults. */
export const withDefaults = ({ filters, mapBounds }: StoredCalibration): Calibration => ({
  filters: { ...DEFAULT_RADAR_FILTERS, ...filters },
  mapBounds: mapBounds ?? null,
})

/** The user's last calibration on this device; null if the stored one is another user's. */
export async function loadRadarCommittedState(userId: number): Promise<StoredCalibration | null> {
  const stored = asRecord(parseJson(await storage.get(COMMITTED_KEY)))
  return Number(stored.userId) === userId && isRecord(stored.filters) ? (stored as StoredCalibration) : null
}

export async function saveRadarCommittedState(userId: number, calibration: Calibration): Promise<void> {
  const areaSummary = buildRadarRecentLabels(calibration).title
  const committedAtIso = new Date().toISOString()
  await storage.set(COMMITTED_KEY, JSON.stringify({ userId, ...calibration, areaSummary, committedAtIso }))
}

/** A recent calibration. Its texts are in the language of that time, so the app builds them again to show them. */
export type RadarRecentArea = StoredCalibration & {
  savedAtIso: string
  title: string
  subtitle: string
  areaSummaryLine: string
}

const isRecentArea = (entry: unknown): entry is RadarRecentArea =>
  isRecord(entry) && isRecord(entry.filters) && typeof entry.savedAtIso === 'string' && typeof entry.title === 'string'

const recentAreas = savedRecord(RECENT_KEY, (stored): RadarRecentArea[] =>
  Array.isArray(stored) ? stored.filter(isRecentArea).slice(0, MAX_RECENT) : [],
)

/** The newest first. */
export const loadRadarRecentAreas = recentAreas.get

export async function pushRadarRecentArea(calibration: Calibration): Promise<void> {
  if (isRadarFactoryDefaults(calibration.filters)) return
  const { title, subtitle } = buildRadarRecentLabels(calibration)
  const added: RadarRecentArea = {
    ...calibration,
    savedAtIso: new Date().toISOString(),
    title,
    subtitle,
    areaSummaryLine: `${title} · ${subtitle}`,
  }
  const isOther = (area: RadarRecentArea) => !isSameCalibration(withDefaults(area), calibration)
  await recentAreas.change(areas => [added, ...areas.filter(isOther)].slice(0, MAX_RECENT))
}
