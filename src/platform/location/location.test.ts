import * as ExpoLocation from 'expo-location'

import { deviceLocation } from './index'

jest.mock('expo-location', () => ({ geocodeAsync: jest.fn(), reverseGeocodeAsync: jest.fn() }))

it('names places also where the phone refuses to', async () => {
  const refusal = new Error('Not authorized to use location services')
  jest.mocked(ExpoLocation.geocodeAsync).mockRejectedValue(refusal)
  jest.mocked(ExpoLocation.reverseGeocodeAsync).mockRejectedValue(refusal)
  const [position] = await deviceLocation.geocode('Krowodrza, Kraków, Polska')
  await expect(deviceLocation.reverseGeocode(position!)).resolves.toMatchObject([{ city: 'Kraków' }])
})
