import { type User, isEmailVerified, isPhoneVerified } from '../accounts/store'
import { type Db } from '../frame/database'
import { MINUTE, iso, isoOrNull } from '../frame/time'
import { preferenceOf } from '../radar/preference'

const ONLINE_FOR = 5 * MINUTE

type CountedUser = User & { offersCount: number }

const SELECT = 'SELECT users.*, (SELECT count(*) FROM listings WHERE userId = users.id) AS offersCount FROM users'

export const findCountedUser = (db: Db, id: number) => db.one<CountedUser>(`${SELECT} WHERE id = ?`, id)

export const SORT_KEYS = ['createdAt', 'offersCount', 'email', 'name'] as const

interface UserQuery {
  search: string
  sortBy: (typeof SORT_KEYS)[number]
  sortDir: 'asc' | 'desc'
}

/** Everybody whom the search finds by e-mail, name, phone or exact id. Equal ones come newest first. */
export function findUsers(db: Db, { search, sortBy, sortDir }: UserQuery): CountedUser[] {
  const wanted = search.trim().toLowerCase()
  const direction = sortDir === 'asc' ? 1 : -1
  return db
    .all<CountedUser>(`${SELECT} ORDER BY createdAt DESC, id DESC`)
    .filter(
      ({ id, email, name, phone }) =>
        [email, name, phone ?? ''].some(fact => fact.toLowerCase().includes(wanted)) || String(id) === wanted,
    )
    .map(user => ({ user, key: sortKey(user, sortBy) }))
    .sort((a, b) => direction * (a.key < b.key ? -1 : a.key > b.key ? 1 : 0))
    .map(({ user }) => user)
}

const sortKey = (user: CountedUser, sortBy: UserQuery['sortBy']) =>
  sortBy === 'name' ? (user.name || user.email).toLowerCase() : sortBy === 'email' ? user.email : user[sortBy]

/** A user as administrators get him: they know private ones as "USER". */
export function toAdminUser(db: Db, user: CountedUser, now: number) {
  const { id, name, email, phone, companyName, image, role } = user
  return {
    ...{ id, name, email, phone, companyName, image },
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

const isOnline = ({ lastSeenAt }: User, now: number) => lastSeenAt !== null && lastSeenAt > now - ONLINE_FOR

export const countOnlineUsers = (db: Db, now: number) =>
  db.one<{ count: number }>('SELECT count(*) AS count FROM users WHERE lastSeenAt > ?', now - ONLINE_FOR)!.count
