/*
 * Checks where visitors see a listing: at its exact position, or inside a circle whose centre is
 * shifted by an amount derived from the listing's id.
 */
import { haversineKm } from './places'
import { getPublicMapPresentation } from './publicPosition'

const hidden = { lat: 52.2297, lng: 21.0122, offerId: 42, isExactLocation: false, viewerIsOwner: false }

test('shows the exact position if the address is public or the viewer owns the listing', () => {
  const pin = { latitude: 52.2297, longitude: 21.0122, mode: 'pin', circleRadiusM: 0, latitudeDelta: 0.015 }
  expect(getPublicMapPresentation({ ...hidden, isExactLocation: true })).toMatchObject(pin)
  expect(getPublicMapPresentation({ ...hidden, viewerIsOwner: true })).toMatchObject(pin)
})

test('a hidden address lies inside its circle, 80 to 170 m from the centre', () => {
  // The ids 0 to 499 sample the hash, which decides both distance and direction.
  const metres = Array.from({ length: 500 }, (_, offerId) => {
    const { latitude, longitude, circleRadiusM } = getPublicMapPresentation({ ...hidden, offerId })
    expect(circleRadiusM).toBe(250)
    return haversineKm(hidden.lat, hidden.lng, latitude, longitude) * 1000
  })
  // The outer bounds leave a metre for the difference between the flat offset formula and
  // haversineKm. The inner ones prove that the distances spread over the whole range.
  expect(Math.min(...metres)).toBeGreaterThan(79)
  expect(Math.min(...metres)).toBeLessThan(90)
  expect(Math.max(...metres)).toBeLessThan(171)
  expect(Math.max(...metres)).toBeGreaterThan(160)
})

test('the same listing always has the same circle', () => {
  const circle = getPublicMapPresentation(hidden)
  // The id is joined to a text before hashing, so 42 and "42" are the same seed.
  expect(getPublicMapPresentation({ ...hidden, offerId: '42' })).toEqual(circle)
  expect(getPublicMapPresentation({ ...hidden, offerId: 43 })).not.toEqual(circle)

  const withoutId = getPublicMapPresentation({ ...hidden, offerId: null })
  // Without an id the seed is the position with five decimals, trailing zeros included.
  expect(getPublicMapPresentation({ ...hidden, offerId: '52.22970:21.01220' })).toEqual(withoutId)
})
