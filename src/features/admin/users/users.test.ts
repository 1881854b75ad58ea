import { type AdminUser, presenceOf, readAdminUser } from './adminUser'
import { joinPages } from './userFilter'

const NOW = Date.parse('2027-03-05T12:00:00Z')
const user = (id: number, fields: object = {}) => readAdminUser({ id, ...fields })!
const ago = (minutes: number) => ({ lastLoginAt: new Date(NOW - minutes * 60_000).toISOString() })

test.each([
  [ago(-3), 'ONLINE', 'Online'],
  [ago(5), 'ONLINE', 'Online'],
  [ago(6), 'RECENT', '6 min temu'],
  [ago(61), 'OFFLINE', '1 h temu'],
  [ago(1499), 'OFFLINE', '24 h temu'],
  [ago(1500), 'OFFLINE', '1 d temu'],
  [{ ...ago(1500), status: 'online' }, 'ONLINE', 'Online'],
  [{ lastLoginAt: 'wczoraj', lastSeenAt: ago(1).lastLoginAt }, 'OFFLINE', 'Brak aktywności'],
])('the user %j is %s, shown as "%s"', (fields, state, label) => {
  expect(presenceOf(user(1, fields), NOW)).toMatchObject({ state, label })
})

test('joins pages into one sorted list without duplicate users', () => {
  const member = (id: number, offers: number, day: number) =>
    user(id, { _count: { offers }, createdAt: `2027-01-0${day}T10:00:00Z` })
  const pages = [{ users: [member(1, 3, 1), member(2, 3, 2)] }, { users: [member(2, 3, 2), member(3, 9, 1)] }]
  const ids = (users: readonly AdminUser[]) => users.map(({ id }) => id)
  expect(ids(joinPages(pages, { sortBy: 'offersCount', sortDir: 'desc' }))).toEqual([3, 2, 1])
  expect(ids(joinPages(pages, { sortBy: 'offersCount', sortDir: 'asc' }))).toEqual([2, 1, 3])
})
