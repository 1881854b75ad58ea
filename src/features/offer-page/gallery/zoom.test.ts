import { fitInto, photoAfterSwipe, type Place, zoomAt } from './zoom'

const size = { width: 400, height: 800 }
const whole = { scale: 1, x: 0, y: 0 }
const zoom = (x: number, y: number, scale: number, from: Place, photo?: typeof size) =>
  zoomAt({ x, y }, scale, from, size, fitInto(size, photo))

test('zooming keeps the point under the fingers in place, and the edges of the photo off the screen', () => {
  expect(zoom(300, 400, 2, whole)).toEqual({ scale: 2, x: -100, y: 0 })
  expect(zoom(300, 400, 1.5, { scale: 3, x: 400, y: 0 })).toEqual({ scale: 1.5, x: 100, y: 0 })
  expect(zoom(0, 0, 0.2, { scale: 2, x: 200, y: 400 })).toMatchObject({ scale: 1 })
  // A wide photo is 300 points high here. It stays centred vertically until it fills the height of the screen.
  const wide = { width: 1600, height: 1200 }
  expect(zoom(300, 300, 2, whole, wide)).toMatchObject({ x: -100, y: 0 })
  expect(zoom(200, 800, 4, whole, wide)).toMatchObject({ y: -200 })
})

test.each([
  ['that is long changes the photo', -150, 0, 1, 2],
  ['that is short but fast changes the photo', 30, 900, 1, 0],
  ['that is short and slow changes nothing', -60, -100, 1, 1],
  ['that ends with a flick back changes nothing', -60, 900, 1, 1],
  ['beyond the last photo changes nothing', -300, -900, 2, 2],
])('a swipe %s', (_, moved, velocity, index, next) => {
  expect(photoAfterSwipe({ moved, velocity, index, count: 3, width: 400 })).toBe(next)
})
