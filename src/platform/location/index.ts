import * as ExpoLocation from 'expo-location'

import { type DeviceLocation } from './types'

export type * from './types'

// Android's geocoder wants the permission to read the position, and some phones have none. Our own knows the towns.
const ownGeocoder = () => import('./ownGeocoder')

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
  geocode: query => ExpoLocation.geocodeAsync(query).catch(async () => (await ownGeocoder()).findPositions(query)),
  reverseGeocode: position =>
    ExpoLocation.reverseGeocodeAsync(position).catch(async () => (await ownGeocoder()).findPlaces(position)),
}
