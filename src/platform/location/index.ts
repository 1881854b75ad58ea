import * as ExpoLocation from 'expo-location'

import { type DeviceLocation } from './types'

export type * from './types'

// Android's geocoder wants the permission to read the position, and some phones have none. Our own knows the towns.
const ownGeocoder = () => import('./offlineGeocoder')

/** The codes of these errors are made of names that a release build may shorten. */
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
      // Without a connection it's only out of reach, and our towns have their middle elsewhere than its own.
      if (!isGeocoderMissing(error)) throw error
      return (await ownGeocoder()).findPositions(query)
    }
  },
  reverseGeocode: async position => {
    const places = await ExpoLocation.reverseGeocodeAsync(position).catch(() => [])
    return places.length > 0 ? places : (await ownGeocoder()).findPlaces(position)
  },
}
