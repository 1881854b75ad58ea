/*
 * Covers what is read from loosely shaped user data: picture URLs, initials, agency names, review
 * statistics and whole public profiles. The inputs mix missing, blank and wrongly typed fields,
 * because the readers take `unknown` and must return a usable value or null instead of throwing.
 * Expected pictures start with API_URL, since relative paths are made absolute on the way out.
 */
import { API_URL } from '@/core/api'

import { resolveMediaUrl } from '../mediaUrl'
import { getBestUserAvatarUrl } from './avatar'
import { initialsOf } from './initials'
import { isAgencyUser, readPublicProfile, resolveAgencyDisplayName, resolveReviewerLabel } from './publicProfile'
import { buildReviewsDistribution } from './reviewsDistribution'

test('resolveMediaUrl returns absolute URLs, and null for an empty one', () => {
  // A path without a leading slash gains one, an address starting with two slashes gains https,
  // and a scheme in capitals is left as written.
  const addresses = ['/uploads/a.jpg', ' uploads/a.jpg', '//cdn.pl/a.jpg', 'HTTPS://cdn.pl/a.jpg', ' ', null]
  expect(addresses.map(resolveMediaUrl)).toEqual([
    `${API_URL}/uploads/a.jpg`,
    `${API_URL}/uploads/a.jpg`,
    'https://cdn.pl/a.jpg',
    'HTTPS://cdn.pl/a.jpg',
    null,
    null,
  ])
})

test('initialsOf returns two letters at most, or a question mark', () => {
  // Wrapped in an arrow function, because `map` would otherwise pass the index as `lettersOfOne`.
  // The third word is ignored, and the emoji stays whole although it takes two UTF-16 units.
  expect([' jan  maria kowalski', 'Biuro', '😀na', ' '].map(name => initialsOf(name))).toEqual(['JM', 'B', '😀', '?'])
  expect(['Biuro', 'Ż'].map(name => initialsOf(name, 2))).toEqual(['BI', 'Ż'])
})

const picture = '/uploads/a.jpg'
/**
 * `x` is not a name the avatar reader knows, so only the deep search can find the picture. The
 * record itself is depth 0: within(3) puts the text at depth 4, the last one searched, and
 * within(4) puts it at depth 5.
 */
const within = (depth: number): object => (depth === 0 ? { x: picture } : { x: within(depth - 1) })

test.each([
  ['finds a picture in the next field if the first is empty', { image: '', avatar: { url: picture } }, true],
  ['finds the first picture of a list', { photo: [picture, '/uploads/b.jpg'] }, true],
  ['finds a picture anywhere in the profile', { profile: { photos: [{ url: picture }] } }, true],
  ['finds a picture four levels deep', within(3), true],
  ['ignores a picture five levels deep', within(4), false],
  ['ignores a text that is no URL', { profile: { nick: 'avatar.png' } }, false],
  [
    'ignores pictures in reviews and listings',
    { reviews: [{ image: picture }], profile: { offers: [{ image: picture }] } },
    false,
  ],
  ['returns null if the user is no record', picture, false],
])('getBestUserAvatarUrl %s', (_, user, isFound) => {
  expect(getBestUserAvatarUrl(user)).toBe(isFound ? API_URL + picture : null)
})

test('recognizes an agency by its type or role, and returns its company name', () => {
  // The type is read before the role, so a PRIVATE account with the role AGENT is no agency. The
  // role counts only when the type is absent, in any case of letters.
  expect([{ type: 'PRIVATE', role: 'AGENT' }, { role: 'agent' }, null].map(isAgencyUser)).toEqual([false, true, false])
  expect(resolveAgencyDisplayName({ companyName: ' Dom ' })).toBe('Dom')
  // An empty `companyName` still counts as present, so `company` is not tried.
  expect(resolveAgencyDisplayName({ companyName: '', company: 'Dom' })).toBeNull()
})

test('counts the reviews of each rating, and returns their average', () => {
  // The review without a rating is read as 0: it is counted under 1 star but adds nothing to the
  // sum, so the average is (5 + 4 + 0) / 3 = 3.
  expect(buildReviewsDistribution([{ rating: 5 }, { rating: '4' }, {}])).toEqual({
    distribution: { 5: 1, 4: 1, 3: 0, 2: 0, 1: 1 },
    totalReviews: 3,
    averageRating: 3,
  })
  expect(buildReviewsDistribution(null)).toMatchObject({ totalReviews: 0, averageRating: 0 })
})

test('reads a public profile, and names a reviewer without a name by email or id', () => {
  // There is no `user` here, so the profile's own fields describe the person. The listing without
  // an id is dropped, while reviews without one are kept.
  const profile = readPublicProfile({
    id: 4,
    name: 'Jan',
    offers: [{ id: '8', title: 'Dom' }, { title: 'bez numeru' }],
    reviews: [
      { id: 1, reviewerId: 7, reviewerName: ' ', reviewer: { email: 'ewa.k@example.com' }, rating: '4', review: 'Tak' },
      { id: 2, reviewerId: 17 },
      { comment: 'Polecam' },
    ],
  })
  expect(profile).toMatchObject({ user: { name: 'Jan' }, listings: [{ id: 8, title: 'Dom' }] })
  expect(profile?.reviews[0]).toMatchObject({ rating: 4, comment: 'Tak' })
  // The blank name gives way to the part of the email before the @. Without any name the label
  // comes from the fallback, which gets the reviewer's id, or "-" if that is missing too.
  expect(profile?.reviews.map(review => resolveReviewerLabel(review, id => `#${id}`))).toEqual(['ewa.k', '#17', '#-'])
  expect([{ error: 'Nie ma takiego' }, 'x', null].map(readPublicProfile)).toEqual([null, null, null])
  expect(readPublicProfile({ user: { name: 'Ewa' }, reviews: 'brak' })).toMatchObject({
    user: { name: 'Ewa' },
    reviews: [],
  })
})
