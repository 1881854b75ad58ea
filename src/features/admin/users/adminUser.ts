import { asRecord, firstPresent, isRecord, type JsonRecord, readId, readText } from '@/core/read'
import { toUpperText } from '@/core/values'
import { getBestUserAvatarUrl } from '@/domain/profiles'
import { type AnyColor } from '@/ui'

import { readMoment } from '../shared/warsawTime'

/** An account as administrators see it. Texts are empty if unknown. */
export type AdminUser = {
  id: number
  name: string
  email: string
  phone: string
  companyName: string
  avatar: string | null
  /** Role from the service, but "USER" for all private users. */
  role: string
  isVerified: boolean
  isRadarOn: boolean
  /** Percent; null if the user has set none. */
  radarThreshold: number | null
  createdAt: string
  lastLoginAt: string
  offersCount: number
  isOnline: boolean
  /** When the user was last seen; NaN for never. */
  activeAt: number
  /** The unparsed record, which `loadUserCard` merges with further ones. */
  record: JsonRecord
}

export function readAdminUser(json: unknown): AdminUser | null {
  const id = isRecord(json) ? readId(json.id) : null
  if (!isRecord(json) || id === null) return null
  const { isVerified, phoneVerifiedAt, emailVerifiedAt, isOnline, online, presence, status } = json
  const { lastLoginAt, lastSeenAt, lastActiveAt, lastActivityAt, updatedAt, _count } = json
  const { pushNotifications, push_notifications, ...radar } = asRecord(json.radarPreference || json.RadarPreference)
  const role = readText(json.role)
  const threshold = Math.round(Number(radar.minMatchThreshold ?? radar.min_match_threshold))
  return {
    id,
    name: readText(json.name),
    email: readText(json.email),
    phone: readText(json.phone),
    companyName: readText(json.companyName),
    avatar: getBestUserAvatarUrl(json),
    role: role && role !== 'PRIVATE' ? role : 'USER',
    isVerified: Boolean(isVerified || phoneVerifiedAt || emailVerifiedAt),
    isRadarOn: pushNotifications === true || push_notifications === true,
    radarThreshold: threshold > 0 ? threshold : null,
    createdAt: readText(json.createdAt),
    lastLoginAt: readText(lastLoginAt),
    offersCount: Math.trunc(Number(asRecord(_count).offers)) || 0,
    isOnline: isOnline === true || online === true || [presence, status].some(word => toUpperText(word) === 'ONLINE'),
    activeAt: readMoment(firstPresent(lastLoginAt, lastSeenAt, lastActiveAt, lastActivityAt, updatedAt)),
    record: json,
  }
}

type Presence = { state: 'ONLINE' | 'RECENT' | 'OFFLINE'; label: string; color: AnyColor }

const MINUTE = 60_000

export function presenceOf({ isOnline, activeAt }: AdminUser, now: number): Presence {
  const minutes = isOnline ? 0 : Math.max(0, Math.round((now - activeAt) / MINUTE))
  const hours = Math.floor(minutes / 60)
  if (Number.isNaN(minutes)) return { state: 'OFFLINE', label: 'Brak aktywności', color: 'textMuted' }
  if (minutes <= 5) return { state: 'ONLINE', label: 'Online', color: 'success' }
  if (minutes <= 60) return { state: 'RECENT', label: `${minutes} min temu`, color: 'warning' }
  const label = hours <= 24 ? `${hours} h temu` : `${Math.floor(hours / 24)} d temu`
  return { state: 'OFFLINE', label, color: 'textMuted' }
}

const roles: Record<string, { title: string; color: AnyColor }> = {
  ADMIN: { title: 'Admin', color: '#FF2D55' },
  AGENT: { title: 'Agent', color: 'warning' },
}

export const roleLook = ({ role }: AdminUser) => roles[role.toUpperCase()] ?? { title: 'User', color: 'textMuted' }
