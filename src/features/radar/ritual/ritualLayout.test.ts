/*
 * Pins the layout numbers for four windows, two of which force the machine to shrink, and the
 * shape of the sweep's path. Any change to a size or to the rounding shows up here.
 */
import { computeRitualLayout, sweepPath } from './ritualLayout'

/**
 * The expected lists rely on the order in which `computeRitualLayout` declares its fonts.
 */
const fontsOf = ({ fonts }: ReturnType<typeof computeRitualLayout>) => Object.values(fonts)

test.each([
  ['phone', [390, 844, 47, 34], [370, 534, 274, 304, 54, 33], [7, 48, 10, 9, 22, 15, 10]],
  ['small phone', [320, 568, 20, 0], [246, 404, 182, 207, 48, 19.5], [7, 39, 9, 8, 18, 12, 9]],
  [
    'tablet, after shrinking three times',
    [1024, 768, 24, 0],
    [552, 684, 408, 438, 56, 57],
    [7, 55, 10, 10, 28, 17, 10],
  ],
  [
    'phone in landscape, after shrinking four times',
    [844, 390, 0, 21],
    [254, 340, 188, 202, 38, 26],
    [7, 42, 9, 8, 21, 13, 9],
  ],
] as const)('computeRitualLayout fits a %s', (_, [width, height, top, bottom], box, fonts) => {
  const layout = computeRitualLayout(width, height, top, bottom)
  const { boxWidth, boxHeight, radarSize, trenchSize, trenchTop, trenchLeft } = layout
  expect([boxWidth, boxHeight, radarSize, trenchSize, trenchTop, trenchLeft]).toEqual(box)
  expect(fontsOf(layout)).toEqual(fonts)
})

test("sweepPath draws a sector that ends at 12 o'clock", () => {
  // The start is 100 - 90 * sin 78° = 11.97 across; the pattern leaves its last digits open.
  expect(sweepPath(100, 100, 90)).toMatch(/^M 100 100 L 11\.9\S+ 81\.2\S+ A 90 90 0 0 1 100 10 Z$/)
})
