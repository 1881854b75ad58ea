import { arcPath, fadeStops } from './CircularLabelRing'
import { keepInWindow, radialMenuItemAt } from './radialMenu'

test.each([
  ['straight up', 'LIVE', 0, -100],
  ['35 degrees beside up', 'LIVE', 57, -82],
  ['30 degrees below the left', 'DISCOVERY', -87, 50],
  ['left, across the jump from 180 to -180 degrees', 'DISCOVERY', -90, -1],
  ['right', 'THEME_LIGHT', 130, -2],
  ['10 degrees below the right', 'nothing', 130, 23],
  ['down', 'nothing', 0, 100],
  ['still on the button', 'nothing', -20, 0],
])('a finger %s chooses %s', (_where, key, dx, dy) => {
  expect(radialMenuItemAt(dx, dy)?.key ?? 'nothing').toBe(key)
})

test('keepInWindow moves a menu item inwards in a narrow window', () => {
  expect([-90, 130].map(x => keepInWindow(x, 100, 393))).toEqual([-90, 130])
  expect([-130, 130].map(x => keepInWindow(x, 100, 320))).toEqual([-106, 106])
})

test('arcPath runs from left to right, both above and below the button', () => {
  expect(arcPath('top', 100, 50, 0.5)).toBe('M 50.000 100.000 A 50 50 0 0 1 150.000 100.000')
  expect(arcPath('bottom', 100, 50, 0.5)).toBe('M 50.000 100.000 A 50 50 0 0 0 150.000 100.000')
  expect(arcPath('top', 100, 50, 0.75)).toBe('M 64.645 135.355 A 50 50 0 1 1 135.355 135.355')
})

test('fadeStops keeps all positions between 0 and 1', () => {
  const positions = (midpoint: number) => fadeStops(midpoint).map(([position]) => position)
  expect(positions(0.03)).toEqual([0, 0, 0.03, 0.78, 1])
  expect(positions(1.2)).toEqual([0, 1, 1, 0.78, 1])
})
