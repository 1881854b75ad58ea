import { readTime } from '@/core/read'

import { type AdminUser, presenceOf } from './adminUser'

export const sortKeys = [
  { value: 'createdAt', title: 'Najnowsi' },
  { value: 'offersCount', title: 'Oferty' },
  { value: 'email', title: 'E-mail' },
  { value: 'name', title: 'Imię' },
] as const

/** Search and sorting, done by the service. */
export type UserQuery = { search: string; sortBy: (typeof sortKeys)[number]['value']; sortDir: 'asc' | 'desc' }

export const filterGroups = {
  role: {
    title: 'Rola',
    options: [
      { value: 'ALL', title: 'Wszyscy' },
      { value: 'ADMIN', title: 'Admin' },
      { value: 'AGENT', title: 'Agent' },
      { value: 'USER', title: 'User' },
    ],
    passes: ({ role }: AdminUser, wanted: string) => role === wanted,
  },
  verification: {
    title: 'Weryfikacja',
    options: [
      { value: 'ALL', title: 'Wszystkie' },
      { value: 'VERIFIED', title: 'Zweryf.' },
      { value: 'UNVERIFIED', title: 'Bez wer.' },
    ],
    passes: ({ isVerified }: AdminUser, wanted: string) => isVerified === (wanted === 'VERIFIED'),
  },
  radar: {
    title: 'Radar',
    options: [
      { value: 'ALL', title: 'Wszystkie' },
      { value: 'ON', title: 'ON' },
      { value: 'OFF', title: 'OFF' },
    ],
    passes: ({ isRadarOn }: AdminUser, wanted: string) => isRadarOn === (wanted === 'ON'),
  },
  presence: {
    title: 'Aktywność',
    options: [
      { value: 'ALL', title: 'Wszystkie' },
      { value: 'ONLINE', title: 'Online' },
      { value: 'RECENT', title: 'Niedawno' },
      { value: 'OFFLINE', title: 'Offline' },
    ],
    passes: (user: AdminUser, wanted: string) => presenceOf(user, Date.now()).state === wanted,
  },
}

type FilterName = keyof typeof filterGroups
export const filterNames = Object.keys(filterGroups) as FilterName[]

/** Filters on the users that are already loaded. */
export type UserFilter = Record<FilterName, string>

export type UsersShown = { query: UserQuery; filter: UserFilter }

export const everybody: UserFilter = { role: 'ALL', verification: 'ALL', radar: 'ALL', presence: 'ALL' }
export const newestFirst: UserQuery = { search: '', sortBy: 'createdAt', sortDir: 'desc' }

export const activeFilters = (filter: UserFilter) => filterNames.filter(name => filter[name] !== 'ALL')

export const filterUsers = (users: readonly AdminUser[], filter: UserFilter) => {
  const active = activeFilters(filter)
  return users.filter(user => active.every(name => filterGroups[name].passes(user, filter[name])))
}

const keyOf = (user: AdminUser, sortBy: UserQuery['sortBy']): string | number => {
  if (sortBy === 'offersCount') return user.offersCount
  if (sortBy === 'createdAt') return readTime(user.createdAt)
  return (sortBy === 'email' ? user.email : user.name || user.email).toLowerCase()
}

/**
 * Merges the pages. A user who moved to the next page between two requests is in both, and counts once. Equal sort keys
 * are ordered newest first.
 */
export function joinPages(
  pages: readonly { users: readonly AdminUser[] }[],
  { sortBy, sortDir }: Omit<UserQuery, 'search'>,
): AdminUser[] {
  const direction = sortDir === 'asc' ? 1 : -1
  const users = new Map(pages.flatMap(({ users }) => users).map(user => [user.id, user]))
  return [...users.values()]
    .map(user => ({ user, key: keyOf(user, sortBy), createdAt: readTime(user.createdAt) }))
    .sort((a, b) => (a.key === b.key ? b.createdAt - a.createdAt : a.key < b.key ? -direction : direction))
    .map(({ user }) => user)
}
