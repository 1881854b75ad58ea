import * as ExpoLocation from 'expo-location'

import { type DeviceLocation } from './types'

export type * from './types'

// Android's geocoder needs the location permission, and some phones have no geocoder. The offline one knows the towns.
const ownGeocoder = () => import('./offlineGeocoder')

/** Checks the message, because release builds may minify the names that make up the error's code. */
const isGeocoderMissing = (error: unknown) =>
  error instanceof Error && /not authorized|could not find the geocoder/i.test(error.message)

export const deviceLocation: DeviceLocation = {
  readPermission: async () => (await ExpoLocation.getForegroundPermissionsAsync()).status,
  requestPermission: async () => (await ExpoLocation.requestForegroundPermissionsAsync()).status,
  getPosition: async ({ isWanted = false } = {}) => {
    const { coords } = await ExpoLocation.getCurrentPositionAsync({
      accuracy: ExpoLocation.Accuracy.Balanced,
      mayShowUserSettingsDialog: isWanted,
    })
    return { latitude: coords.latitude, longitude: coords.longitude, accuracy: coords.accuracy }
  },
  geocode: async query => {
    try {
      return await ExpoLocation.geocodeAsync(query)
    } catch (error) {
      // Other failures are temporary, such as a lost connection. The offline geocoder has other centres for the towns.
      if (!isGeocoderMissing(error)) throw error
      return (await ownGeocoder()).findPositions(query)
    }
  },
  reverseGeocode: async position => {
    const places = await ExpoLocation.reverseGeocodeAsync(position).catch(() => [])
    return places.length > 0 ? places : (await ownGeocoder()).findPlaces(position)
  },
}
