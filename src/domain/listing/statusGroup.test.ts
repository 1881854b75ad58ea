import { listingStatusGroup } from '.'

test.each([
  [' in  review ', 'PENDING'],
  ['off market', 'ARCHIVED'],
  ['FINALIZED', 'ARCHIVED'],
  ['live', 'ACTIVE'],
  ['', null],
  [undefined, null],
])('a listing with the status %j is in the group %j', (status, group) => {
  expect(listingStatusGroup(status)).toBe(group)
})
