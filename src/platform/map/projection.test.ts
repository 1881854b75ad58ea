import { zoomForRegion } from './projection'

it('finds the zoom at which the longer side of a region fits', () => {
  const world = { latitude: 0, longitude: 0, latitudeDelta: 1, longitudeDelta: 360 }
  expect(zoomForRegion(world, { width: 512, height: 512 })).toBeCloseTo(0)
  expect(zoomForRegion(world, { width: 1024, height: 512 })).toBeCloseTo(1)

  // In Warszawa a degree of latitude is drawn 1.63 times as long as one of longitude.
  const region = { latitude: 52.23, longitude: 21.01, latitudeDelta: 0.1, longitudeDelta: 0.001 }
  const pointsPerDegree = (512 / 360) * 2 ** zoomForRegion(region, { width: 393, height: 852 })
  expect(852 / pointsPerDegree / 0.1).toBeCloseTo(1.633, 2)
})
