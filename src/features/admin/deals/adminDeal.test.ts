/*
 * Checks how raw deals become rows: ids, the listing's id taken from a title, the parties'
 * description and the order.
 */
import { readAdminDeals } from './adminDeal'

/**
 * The viewer is user 1, which is why seller 1 is missing from the parties '#5'.
 */
const read = (...deals: object[]) => readAdminDeals(deals, 1)!
const people = (...names: string[]) => ({ participants: names.map(name => ({ name })) })

test.each([
  [
    { id: '17', title: 'Dom #245' },
    { id: 17, offerId: 245, parties: 'Brak danych uczestników' },
  ],
  [
    { offerId: 'brak', offer: { id: 8 }, title: '#1234567890123' },
    { id: null, offerId: 123456789012 },
  ],
  [people('UNKNOWN', ' ', 'Ewa Lis'), { parties: 'Ewa Lis' }],
  [people('A', 'B', 'A', 'C', 'D', 'E'), { parties: 'A • B • C • D' }],
  [{ buyerId: 5, sellerId: 1 }, { parties: '#5' }],
])('reads the deal %j as %j', (deal, expected) => {
  // Compares just the fields named in the expected object.
  expect(read(deal)[0]).toMatchObject(expected)
})

test('sorts deals by their latest change, newest first, with undated ones last', () => {
  const [march, april] = ['2027-03-01T10:00:00Z', '2027-04-01T10:00:00Z']
  const deals = read({ id: 1 }, { id: 2, createdAt: march }, { id: 3, updatedAt: april, createdAt: march })
  // Deal 3 counts by its update in April, not its creation in March.
  expect(deals.map(({ id }) => id)).toEqual([3, 2, 1])
  expect(readAdminDeals({ error: 'Nie' }, 1)).toBeNull()
})
