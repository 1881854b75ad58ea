import { isNetworkFailure, isUnanswered, mayHaveSucceeded, request } from '@/core/api'
import { runWhenOnline } from '@/core/connectivity'
import { asRecord, firstText, isRecord, type JsonRecord, readText } from '@/core/read'
import { isSameUser } from '@/core/session'
import { clampThreshold, eachRadarWish } from '@/domain/radarScore'
import { type MapBounds, readPropertyTypeFilter } from '@/domain/search'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from '../matching/filters'
import { type Calibration } from './calibration'
import { buildCanonicalRadarPreferencesDto, type RadarPreferencesDto, toNumber } from './radarPreferences'

const PATH = '/api/radar/preferences'

type Session = { userId: number; token: string }

export const toPreference = (userId: number, { filters, mapBounds }: Calibration): RadarPreferencesDto =>
  buildCanonicalRadarPreferencesDto({
    userId,
    filters,
    mapContext: mapBounds && { lat: mapBounds.centerLat, lng: mapBounds.centerLng, radius: mapBounds.radiusKm },
  })

let latest: Calibration | undefined
let lastPost = Promise.resolve()

const PAUSE_MS = 60_000

/**
 * Sends the calibration to the service, which chooses pushes by it. Retries as soon as the device is online, and after
 * a server error with growing pauses. Requests run one at a time, because the one sent at app start must not arrive
 * after a newer calibration.
 */
export function postPreference(session: Session, calibration: Calibration, pauseMs = PAUSE_MS) {
  const { userId, token } = session
  latest = calibration
  lastPost = lastPost.then(async () => {
    const answer = await request(PATH, { method: 'POST', token, body: toPreference(userId, calibration) })
    if (answer.ok) return
    const tryAgain = () => {
      if (latest === calibration && isSameUser(userId)) postPreference(session, calibration, 2 * pauseMs)
    }
    if (isNetworkFailure(answer)) runWhenOnline(tryAgain)
    else if (mayHaveSucceeded(answer)) setTimeout(tryAgain, pauseMs)
  })
}

/** Null if the service has no calibration of the user, undefined if it can't be reached. */
export async function fetchPreference({ userId, token }: Session): Promise<Calibration | null | undefined> {
  const answer = await request(`${PATH}?userId=${userId}`, { token, headers: { 'Cache-Control': 'no-store' } })
  if (!answer.ok) return isUnanswered(answer) ? undefined : null
  const { radarPreference, pref } = asRecord(answer.value)
  const preference = radarPreference ?? pref
  return isRecord(preference) ? readPreference(preference) : null
}

/** The service stores neither `calibrationMode`, which follows from the area, nor the settings for favorites. */
function readPreference(preference: JsonRecord): Calibration {
  const defaults = DEFAULT_RADAR_FILTERS
  const mapBounds = readArea(preference)
  const { transactionType, selectedDistricts, pushNotifications } = preference
  const filters: RadarFilters = {
    ...defaults,
    calibrationMode: mapBounds ? 'MAP' : 'CITY',
    transactionType: transactionType === 'RENT' ? 'RENT' : 'SELL',
    propertyType: readPropertyTypeFilter(preference.propertyType),
    city: firstText(preference, 'city') ?? defaults.city,
    selectedDistricts: Array.isArray(selectedDistricts) ? selectedDistricts.map(readText).filter(Boolean) : [],
    maxPrice: toNumber(preference.maxPrice) ?? defaults.maxPrice,
    minArea: toNumber(preference.minArea) ?? defaults.minArea,
    minYear: toNumber(preference.minYear) ?? defaults.minYear,
    ...eachRadarWish(wish => preference[wish] === true),
    pushNotifications: pushNotifications !== false,
    matchThreshold: Math.round(clampThreshold(toNumber(preference.minMatchThreshold) ?? defaults.matchThreshold)),
  }
  return { filters, mapBounds }
}

function readArea({ lat, lng, radius }: JsonRecord): MapBounds | null {
  const [centerLat, centerLng, radiusKm] = [lat, lng, radius].map(toNumber)
  return centerLat != null && centerLng != null && radiusKm ? { centerLat, centerLng, radiusKm } : null
}
