import { listingStatusGroup } from '.'

test.each([
  [' in  review ', 'PENDING'],
  ['off market', 'ARCHIVED'],
  ['FINALIZED', 'ARCHIVED'],
  ['live', 'ACTIVE'],
  ['', null],
  [undefined, null],
])('%j is in the tab %j', (status, group) => {
  expect(listingStatusGroup(status)).toBe(group)
})
