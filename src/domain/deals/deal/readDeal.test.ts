/*
 * Checks how the differing shapes of a deal in the service's responses become one `Deal` for a
 * given viewer. The fixtures supply a complete deal, and each case replaces or blanks some of its
 * fields to show which source is used next. The last tests follow the result into the texts that
 * are displayed.
 */
import { API_URL } from '@/core/serviceOrigin'
import { BUYER, makeDeal, makeSampleDeal, SELLER } from '@/testing/fixtures'

import { buildOfferSummaryLine, counterpartyName, readDeals } from '..'

// Entries without a valid id are dropped. If `deals` is no list, the list is looked for under
// `data`. A response without any list gives undefined, which differs from having no deals.
test.each([
  [{ deals: [{ id: '7' }, { id: 0 }, 'x'] }, [7]],
  [{ deals: 'none', data: { items: [{ id: 8 }] } }, [8]],
  [{ data: [{ id: 9 }] }, [9]],
  [{ error: 'Sesja wygasła.' }, undefined],
  // Administrators also get deals of others.
  [{ deals: [{ id: 10, participants: [{ id: SELLER }, { id: 9 }] }] }, []],
  [{ deals: [{ id: 10, participants: [{ id: SELLER }, { id: 0, name: 'Konto usunięte' }] }] }, []],
])('from the response %j, readDeals returns the deals %j', (answer, ids) => {
  expect(readDeals(answer, BUYER)?.map(({ id }) => id)).toEqual(ids)
})

/**
 * Blanks what the fixture says about both sides, so that only the fields added in a case can name
 * them.
 */
const noSides = { buyer: null, seller: null, buyerId: null, sellerId: null, offer: null }
/**
 * The two entries differ in shape: one has `id` and `name`, the other `userId` and a nested
 * `user`.
 */
const participants = [
  { id: BUYER, name: 'Anna' },
  { userId: 9, user: { fullName: 'Ewa Lis' } },
]

// Each case holds its title, the changed fields, the viewer's id and the expected part of the
// counterparty. Viewer 5 is neither buyer nor seller, hence the neutral role.
test.each<[string, object, number, object]>([
  ['the seller for the buyer', {}, BUYER, { sideRole: 'seller', id: SELLER, avatar: `${API_URL}/uploads/jan.jpg` }],
  ['the buyer for the seller', { buyer: null, buyerName: ' Ola ' }, SELLER, { sideRole: 'buyer', name: 'Ola' }],
  [
    'the other participant if the deal names no seller',
    { ...noSides, buyerId: BUYER, participants },
    BUYER,
    { sideRole: 'seller', id: 9, name: 'Ewa Lis' },
  ],
  [
    'the partner that the deal names',
    { ...noSides, partnerId: 9, partnerName: 'Ewa' },
    5,
    { sideRole: 'counterparty', id: 9 },
  ],
  [
    'read with its phone number, but without an invalid email',
    { otherParty: { id: SELLER, phone: '600100200', email: '-' } },
    BUYER,
    { phone: '600100200', email: '' },
  ],
  ['missing if buyer and seller are the same user', { buyerId: SELLER, participants: 0 }, SELLER, { id: null }],
])('the counterparty is %s', (_, fields, viewerId, expected) => {
  expect(makeDeal(fields as never, viewerId).counterparty).toMatchObject(expected)
})

test("recognizes the owner by id or by the viewer's role", () => {
  expect([BUYER, SELLER].map(viewerId => makeDeal({}, viewerId).isOwner)).toEqual([false, true])
  // With both sides blanked, the role alone makes the viewer the owner, while the owner's id stays
  // unknown.
  expect(makeDeal({ ...noSides, viewerRole: 'Sprzedający' })).toMatchObject({ isOwner: true, ownerId: null })
})

test("reads the listing from the deal's own fields or from a nested record", () => {
  // The area is text with a decimal comma, and the photos are a list encoded as JSON text.
  const listing = { location: { city: 'Łódź' }, metrage: '54,4 m²', roomsCount: 2, images: '["/uploads/a.jpg"]' }
  const [deal] = readDeals([{ id: 1, listingId: '5', listing, title: 'Lokal', transactionType: 'RENT' }], BUYER)!
  expect(deal).toMatchObject({ offerId: 5, title: 'Lokal', cover: `${API_URL}/uploads/a.jpg`, transactionType: 'RENT' })
  // 54.4 is shown as 54. No-break spaces keep each number on one line with its unit.
  expect(buildOfferSummaryLine(deal!)).toBe('Łódź  |  2\u00A0pok. • 54\u00A0m²')
  expect(buildOfferSummaryLine(readDeals([{ id: 1 }], BUYER)![0]!)).toBe('Brak opisu lokalizacji')
})

test('counterpartyName uses a name from another source, else a placeholder', () => {
  const { counterparty } = readDeals([makeSampleDeal({ seller: { id: 2 } })], BUYER)![0]!
  expect(counterpartyName(counterparty)).toBe('Użytkownik #2')
  // The map is keyed by user id, like the one that `usePersonNames` returns.
  expect(counterpartyName(counterparty, new Map([[2, 'Jan']]))).toBe('Jan')
  expect(counterpartyName({ ...counterparty, id: null })).toBe('Brak danych')
})
