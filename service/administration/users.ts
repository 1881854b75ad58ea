import { withoutAccents } from '@/domain/places/text'

import { DELETED_ACCOUNT } from '../accounts/deletedAccount'
import { type UserRow, isEmailVerified, isPhoneVerified } from '../accounts/store'
import { type Db } from '../lib/database'
import { MINUTE, iso, isoOrNull } from '../lib/time'
import { preferenceOf } from '../radar/preference'

const ONLINE_FOR = 5 * MINUTE

type CountedUser = UserRow & { offersCount: number }

const SELECT = 'SELECT users.*, (SELECT count(*) FROM listings WHERE userId = users.id) AS offersCount FROM users'

export const findCountedUser = (db: Db, id: number) => db.one<CountedUser>(`${SELECT} WHERE id = ?`, id)

export const SORT_KEYS = ['createdAt', 'offersCount', 'email', 'name'] as const

interface UserQuery {
  search: string
  sortBy: (typeof SORT_KEYS)[number]
  sortDir: 'asc' | 'desc'
}

/** Users that match the search. Ties are sorted newest first. */
export function findUsers(db: Db, { search, sortBy, sortDir }: UserQuery): CountedUser[] {
  const direction = sortDir === 'asc' ? 1 : -1
  return db
    .all<CountedUser>(`${SELECT} WHERE id <> ? ORDER BY createdAt DESC, id DESC`, DELETED_ACCOUNT)
    .filter(isFoundBy(search))
    .map(user => ({ user, key: sortKey(user, sortBy) }))
    .sort((a, b) => direction * (a.key < b.key ? -1 : a.key > b.key ? 1 : 0))
    .map(({ user }) => user)
}

/** Matches words of name and email in any order, the phone number in any format, or the exact id. */
function isFoundBy(search: string): (user: UserRow) => boolean {
  const words = plain(search).split(/\s+/)
  const number = /[^\d\s()+-]/.test(search) ? '' : search.replace(/\D/g, '')
  return ({ id, email, name, phone }) => {
    const text = plain(`${name} ${email}`)
    const hasNumber = number !== '' && (phone?.includes(number) || String(id) === number)
    return hasNumber || words.every(word => text.includes(word))
  }
}

/** "Dereń" is found by "deren". */
const plain = (text: string) => withoutAccents(text.toLowerCase()).replaceAll('ł', 'l')

const sortKey = (user: CountedUser, sortBy: UserQuery['sortBy']) =>
  sortBy === 'name' ? (user.name || user.email).toLowerCase() : sortBy === 'email' ? user.email : user[sortBy]

/** The user as the console expects it, with role "USER" for private users. */
export function toAdminUser(db: Db, user: CountedUser, now: number) {
  const { id, name, email, phone, companyName, image, role } = user
  return {
    id,
    name,
    email,
    phone,
    companyName,
    image,
    role: role === 'PRIVATE' ? 'USER' : role,
    isVerified: isPhoneVerified(user) && isEmailVerified(user),
    phoneVerifiedAt: isoOrNull(user.phoneVerifiedAt),
    emailVerifiedAt: isoOrNull(user.emailVerifiedAt),
    isOnline: isOnline(user, now),
    lastLoginAt: isoOrNull(user.lastLoginAt),
    lastSeenAt: isoOrNull(user.lastSeenAt),
    createdAt: iso(user.createdAt),
    radarPreference: preferenceOf(db, id),
    _count: { offers: user.offersCount },
  }
}

const isOnline = ({ lastSeenAt }: UserRow, now: number) => lastSeenAt !== null && lastSeenAt > now - ONLINE_FOR

export const countOnlineUsers = (db: Db, now: number) =>
  db.one<{ count: number }>('SELECT count(*) AS count FROM users WHERE lastSeenAt > ?', now - ONLINE_FOR)!.count
