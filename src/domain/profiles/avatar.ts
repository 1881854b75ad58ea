import { asRecord, firstPresent, isRecord } from '@/core/read'

import { resolveMediaUrl } from '../mediaUrl'

const AVATAR_NAMES = [
  'image',
  'avatar',
  'avatarUrl',
  'avatar_url',
  'photo',
  'photoUrl',
  'profileImage',
  'profileImageUrl',
  'profile_image',
  'profile_picture',
  'picture',
]

/** A user's picture, whichever field has it; null if there is none. */
export function getBestUserAvatarUrl(user: unknown): string | null {
  if (!isRecord(user)) return null
  const named = [...AVATAR_NAMES.map(name => user[name]), asRecord(user.profile).image, asRecord(user.user).image]
  const { offers: _offers, reviews: _reviews, ...rest } = user
  return firstFound(named, readAvatar) ?? firstFound([user.profile, user.user, rest], searchPicture)
}

function firstFound(values: unknown[], find: (value: unknown) => string | null): string | null {
  for (const value of values) {
    const found = find(value)
    if (found) return found
  }
  return null
}

/** The URL in a field for pictures, which may also be a record or a list. */
function readAvatar(value: unknown): string | null {
  if (typeof value === 'string') return resolveMediaUrl(value)
  if (Array.isArray(value)) return firstFound(value, readAvatar)
  if (!isRecord(value)) return null
  return readAvatar(firstPresent(value.url, value.src, value.uri, value.path, value.image, value.avatar))
}

const SEARCH_DEPTH = 4
const LIKELY_NAMES = ['image', 'avatar', 'avatarUrl', 'profileImage', 'profileImageUrl', 'photo', 'url']
/** Skipped, because their pictures belong to somebody or something else. */
const FOREIGN_NAMES = new Set(['reviews', 'offers', 'stats', 'badges', 'password', 'token'])

/** Searches all fields, so only texts that look like a URL count. */
function searchPicture(value: unknown, depth = 0): string | null {
  if (depth > SEARCH_DEPTH) return null
  if (typeof value === 'string') {
    return /^(https?:\/\/|\/uploads\/|\/api\/)/i.test(value.trim()) ? resolveMediaUrl(value) : null
  }
  if (typeof value !== 'object' || value === null) return null
  const fields = new Map(Object.entries(value))
  const likely = LIKELY_NAMES.map(name => fields.get(name))
  const others = [...fields].filter(([name]) => !FOREIGN_NAMES.has(name)).map(([, field]) => field)
  return firstFound([...likely, ...others], field => searchPicture(field, depth + 1))
}
