/*
 * Checks when `deviceLocation` leaves the phone's geocoder for the offline one, with
 * `expo-location` mocked so that each test chooses how the phone's geocoder answers or fails.
 */
import * as ExpoLocation from 'expo-location'

import { deviceLocation } from './index'

// Jest hoists this call above the imports, so `./index` already gets the mocks.
jest.mock('expo-location', () => ({ geocodeAsync: jest.fn(), reverseGeocodeAsync: jest.fn() }))

/**
 * Equals the row of Kraków in the gazetteer, which shows that the answer came from there.
 */
const krakow = { latitude: 50.0614, longitude: 19.9366 }

it.each(['Not authorized to use location services', 'Could not find the Geocoder'])(
  "uses the offline geocoder if the phone's own isn't available: %s",
  async message => {
    jest.mocked(ExpoLocation.geocodeAsync).mockRejectedValue(new Error(message))
    jest.mocked(ExpoLocation.reverseGeocodeAsync).mockRejectedValue(new Error(message))
    await expect(deviceLocation.geocode('Kraków, Polska')).resolves.toEqual([krakow])
    await expect(deviceLocation.reverseGeocode(krakow)).resolves.toMatchObject([{ city: 'Kraków' }])
  },
)

test('geocode rethrows temporary failures; reverseGeocode falls back to the offline geocoder', async () => {
  jest.mocked(ExpoLocation.geocodeAsync).mockRejectedValue(new Error('Geocoding rate limit exceeded'))
  // An empty answer counts as a failure here, even without an error.
  jest.mocked(ExpoLocation.reverseGeocodeAsync).mockResolvedValue([])
  await expect(deviceLocation.geocode('Kraków, Polska')).rejects.toThrow('rate limit')
  await expect(deviceLocation.reverseGeocode(krakow)).resolves.toMatchObject([{ city: 'Kraków' }])
})
