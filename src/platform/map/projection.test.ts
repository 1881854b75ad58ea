/*
 * Checks the map's region arithmetic with hand-computed cases: fitting a zoom level, deciding what
 * is near, and recognising a region that a flight has reached.
 */
import { isNear, isShowingRegion, zoomForRegion } from './projection'

// The region is only 1 degree high, so the width decides: 1024 points for 360 degrees is twice
// level 0, hence level 1.
test('zoomForRegion returns the zoom level at which the whole region fits', () => {
  const world = { latitude: 0, longitude: 0, latitudeDelta: 1, longitudeDelta: 360 }
  expect(zoomForRegion(world, { width: 512, height: 512 })).toBeCloseTo(0)
  expect(zoomForRegion(world, { width: 1024, height: 512 })).toBeCloseTo(1)

  // In Warszawa a degree of latitude is drawn 1.63 times as long as one of longitude.
  const region = { latitude: 52.23, longitude: 21.01, latitudeDelta: 0.1, longitudeDelta: 0.001 }
  // Inverts the zoom formula; the narrow region makes the height decide.
  const pointsPerDegree = (512 / 360) * 2 ** zoomForRegion(region, { width: 393, height: 852 })
  expect(852 / pointsPerDegree / 0.1).toBeCloseTo(1.633, 2)
})

// The reach north is 1.5 × 0.1 = 0.15 degrees. East it is 0.3: the circle's 0.135 degrees widen to
// 0.219 at this latitude, leaving 0.281.
it.each([
  ['includes a point one screen beside the region', [52.15, 21], 0, true],
  ['excludes a point farther away', [52.25, 21], 0, false],
  ['includes a circle farther north if its edge is near enough', [52.25, 21], 15_000, true],
  ['includes a circle farther east if its edge is near enough', [52, 21.5], 15_000, true],
])('isNear %s', (_, [latitude = 0, longitude = 0], radius, isInside) => {
  const region = { latitude: 52, longitude: 21, latitudeDelta: 0.1, longitudeDelta: 0.2 }
  expect(isNear(region, { latitude, longitude }, radius)).toBe(isInside)
})

// The smaller ratio counts: 1.25 when zoomed out.
it.each([
  ['yes on a taller screen', { latitudeDelta: 0.25 }, true],
  ['no if zoomed out', { latitudeDelta: 0.25, longitudeDelta: 0.15 }, false],
  ['no if moved slightly', { latitude: 52.001 }, false],
])('tells whether the view shows the region: %s', (_, view, isSame) => {
  const region = { latitude: 52, longitude: 21, latitudeDelta: 0.16, longitudeDelta: 0.12 }
  expect(isShowingRegion({ ...region, ...view }, region)).toBe(isSame)
})

// The 359.4 degrees between them count as 0.6.
test('isNear works across the date line', () => {
  const fiji = { latitude: -17, longitude: 179.9, latitudeDelta: 1, longitudeDelta: 1 }
  expect(isNear(fiji, { latitude: -17, longitude: -179.5 })).toBe(true)
})
