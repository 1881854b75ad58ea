import { isNear, shows, zoomForRegion } from './projection'

it('finds the zoom at which the longer side of a region fits', () => {
  const world = { latitude: 0, longitude: 0, latitudeDelta: 1, longitudeDelta: 360 }
  expect(zoomForRegion(world, { width: 512, height: 512 })).toBeCloseTo(0)
  expect(zoomForRegion(world, { width: 1024, height: 512 })).toBeCloseTo(1)

  // In Warszawa a degree of latitude is drawn 1.63 times as long as one of longitude.
  const region = { latitude: 52.23, longitude: 21.01, latitudeDelta: 0.1, longitudeDelta: 0.001 }
  const pointsPerDegree = (512 / 360) * 2 ** zoomForRegion(region, { width: 393, height: 852 })
  expect(852 / pointsPerDegree / 0.1).toBeCloseTo(1.633, 2)
})

it.each([
  ['a screen beside the region', [52.15, 21], 0, true],
  ['farther off', [52.25, 21], 0, false],
  ['farther off, with an edge that reaches there', [52.25, 21], 15_000, true],
  ['the same, to the side', [52, 21.5], 15_000, true],
])('%s', (_, [latitude = 0, longitude = 0], radius, isInside) => {
  const region = { latitude: 52, longitude: 21, latitudeDelta: 0.1, longitudeDelta: 0.2 }
  expect(isNear(region, { latitude, longitude }, radius)).toBe(isInside)
})

it.each([
  ['as a high screen shows it', { latitudeDelta: 0.25 }, true],
  ['from farther away', { latitudeDelta: 0.25, longitudeDelta: 0.15 }, false],
  ['a little beside it', { latitude: 52.001 }, false],
])('tells the same view from another one: %s', (_, view, isSame) => {
  const region = { latitude: 52, longitude: 21, latitudeDelta: 0.16, longitudeDelta: 0.12 }
  expect(shows({ ...region, ...view }, region)).toBe(isSame)
})

it('looks across the date line', () => {
  const fiji = { latitude: -17, longitude: 179.9, latitudeDelta: 1, longitudeDelta: 1 }
  expect(isNear(fiji, { latitude: -17, longitude: -179.5 })).toBe(true)
})
