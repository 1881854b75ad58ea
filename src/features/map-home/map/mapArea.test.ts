import { haversineKm as distanceKm } from '@/domain/places'

import { approxKmPerPixel, clampRadius, formatRadiusLabel, regionForMapBounds } from './mapArea'

test('the region of a circle contains all of it, and has a minimum size', () => {
  const region = regionForMapBounds({ centerLat: 52, centerLng: 21, radiusKm: 10 })
  expect(distanceKm(52, 21, 52 + region.latitudeDelta / 2, 21)).toBeCloseTo(13, 0)
  expect(distanceKm(52, 21, 52, 21 + region.longitudeDelta / 2)).toBeGreaterThan(9)
  expect(regionForMapBounds({ centerLat: 52, centerLng: 21, radiusKm: 0.3 }).latitudeDelta).toBe(0.025)
})

test('approxKmPerPixel averages the horizontal and the vertical scale', () => {
  const region = { latitude: 60, longitude: 21, latitudeDelta: 1, longitudeDelta: 2 }
  expect(approxKmPerPixel(region, 400, 800).kmPerPxAvg).toBeCloseTo((111.32 / 800 + 111.32 / 400) / 2)
})

test('limits a radius, and formats it without trailing zeros', () => {
  expect([0, 2.5, 40].map(clampRadius)).toEqual([0.3, 2.5, 10])
  expect([8.02, 2.5, 0.3].map(formatRadiusLabel)).toEqual(['8 km', '2.5 km', '0.3 km'])
})
