import * as ExpoLocation from 'expo-location'

import { type DeviceLocation } from './types'

export type * from './types'

export const deviceLocation: DeviceLocation = {
  readPermission: async () => (await ExpoLocation.getForegroundPermissionsAsync()).status,
  requestPermission: async () => (await ExpoLocation.requestForegroundPermissionsAsync()).status,
  getPosition: async () => {
    const { coords } = await ExpoLocation.getCurrentPositionAsync({ accuracy: ExpoLocation.Accuracy.Balanced })
    return { latitude: coords.latitude, longitude: coords.longitude }
  },
  geocode: ExpoLocation.geocodeAsync,
  reverseGeocode: ExpoLocation.reverseGeocodeAsync,
}
