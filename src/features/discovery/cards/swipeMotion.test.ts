/*
 * Checks which release points count as swipes, and the card size on wide windows.
 */
import { cardSizeIn, findSwipe, swipeThresholds } from './swipeMotion'

// Thresholds of 100 across and 150 up.
const thresholds = swipeThresholds({ width: 100 / 0.35, height: 600 })

// At 120 across, -400 up is still `right`, because `up` needs less than 100 sideways.
test.each([
  [101, 0, 'right'],
  [-101, 40, 'left'],
  [0, -151, 'up'],
  [120, -400, 'right'],
  [90, -149, null],
  [0, 400, null],
])('a card released at x %d, y %d counts as a swipe: %s', (x, y, direction) => {
  expect(findSwipe(x, y, thresholds)).toBe(direction)
})

test('limits the size of a card on tablets', () => {
  expect(cardSizeIn({ width: 1024, height: 1366 })).toEqual({ width: 540, height: 780 })
})
