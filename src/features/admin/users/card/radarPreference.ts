import { request } from '@/core/api'
import { type UserSession } from '@/core/query'
import { asRecord, isRecord, type JsonRecord, readText } from '@/core/read'

import { USERS_PATH } from '../useUsers'

const firstUsed = (...values: unknown[]) => values.find(Boolean)

/** Finds the radar preference in a user record or what else contains it, under any of its names. */
export function findPreference(holder: unknown): JsonRecord | null {
  if (!isRecord(holder)) return null
  const { radarPreference, radar_preference, RadarPreference, preference, preferences, radar } = holder
  const named = firstUsed(radarPreference, radar_preference, RadarPreference, preference, preferences)
  if (isRecord(named)) return named
  const { radarPreferences, radar_preferences, RadarPreferences } = holder
  const listed = firstUsed(radarPreferences, radar_preferences, RadarPreferences)
  if (Array.isArray(listed) && isRecord(listed[0])) return listed[0]
  const { city, transactionType, transaction_type, pushNotifications, push_notifications, minMatchThreshold } = holder
  const own = [city, transactionType, transaction_type, pushNotifications, push_notifications, minMatchThreshold]
  if (own.some(value => value != null)) return holder
  const { preference: inner, preferences: innerList } = asRecord(radar)
  return inner || innerList ? findPreference(radar) : null
}

function findInAnswer(answer: unknown): JsonRecord | null {
  const { user, buyerProfile, buyer_profile, radarPreference, preference } = asRecord(answer)
  for (const holder of [user, buyerProfile, buyer_profile, radarPreference, preference, answer]) {
    const found = findPreference(holder)
    if (found) return found
  }
  return null
}

const OLDEST_HOUSE = 1900

/** Whether the preference limits the search by place, price, area or age. */
export function narrowsSearch(preference: JsonRecord | null): boolean {
  const { city, locality, selectedDistricts, selected_districts, districts, ...limits } = preference ?? {}
  const listed = firstUsed(selectedDistricts, selected_districts, districts)
  return (
    readText(firstUsed(city, locality)) !== '' ||
    (Array.isArray(listed) && listed.length > 0) ||
    isAbove(OLDEST_HOUSE, limits.minYear ?? limits.min_year) ||
    isAbove(0, limits.maxPrice ?? limits.max_price) ||
    isAbove(0, limits.minArea ?? limits.min_area)
  )
}

const isAbove = (least: number, value: unknown) => Number.isFinite(Number(value)) && Number(value) > least

export const isPushOn = (preference: JsonRecord | null): boolean =>
  preference?.pushNotifications === true || preference?.push_notifications === true

/** The path differs between services; the first useful response counts. */
async function loadPreference(userId: number, { token }: UserSession, signal: AbortSignal): Promise<JsonRecord | null> {
  const paths = [
    `/api/radar/preferences?userId=${userId}`,
    `${USERS_PATH}/${userId}/radar-preferences`,
    `${USERS_PATH}/${userId}/radar`,
    `/api/mobile/v1/admin/radar/preferences?userId=${userId}`,
  ]
  const answer = await request(
    paths.map(path => ({ path })),
    {
      token,
      signal,
      triesAllEndpoints: true,
      headers: { 'Cache-Control': 'no-cache' },
      read: data => {
        const found = findInAnswer(data)
        return narrowsSearch(found) || isPushOn(found) ? found : null
      },
    },
  )
  return answer.ok ? answer.value : null
}

/** The radar preference from the user's record, completed by the service if it limits nothing. */
export async function completePreference(userId: number, user: JsonRecord, session: UserSession, signal: AbortSignal) {
  const held = findPreference(user)
  if (narrowsSearch(held)) return held
  const found = await loadPreference(userId, session, signal)
  return found || held ? { ...held, ...found } : null
}
