import { photoAfterSwipe, zoomAt } from './zoom'

const size = { width: 400, height: 800 }
const whole = { scale: 1, x: 0, y: 0 }

test('the spot under the fingers stays there, and no edge is drawn inside', () => {
  expect(zoomAt({ x: 300, y: 400 }, 2, whole, size)).toEqual({ scale: 2, x: -100, y: 0 })
  expect(zoomAt({ x: 300, y: 400 }, 1.5, { scale: 3, x: 400, y: 0 }, size)).toEqual({ scale: 1.5, x: 100, y: 0 })
  expect(zoomAt({ x: 0, y: 0 }, 0.2, { scale: 2, x: 200, y: 400 }, size)).toMatchObject({ scale: 1 })
})

test.each([
  ['far enough', -150, 0, 1, 2],
  ['a flick', 30, 900, 1, 0],
  ['not far enough', -60, -100, 1, 1],
  ['thrown back', -60, 900, 1, 1],
  ['past the end', -300, -900, 2, 2],
])('a swipe leads on by one photo: %s', (_, moved, velocity, index, next) => {
  expect(photoAfterSwipe({ moved, velocity, index, count: 3, width: 400 })).toBe(next)
})
