import { type DeviceLocation, type DevicePosition, type LocationPermission } from './types'

export type * from './types'

const readPermission = async (): Promise<LocationPermission> => {
  const { state } = await navigator.permissions.query({ name: 'geolocation' })
  return state === 'prompt' ? 'undetermined' : state
}

const getPosition = () =>
  new Promise<DevicePosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude, accuracy } }) => resolve({ latitude, longitude, accuracy }),
      error => reject(new Error(error.message)),
      { timeout: 15_000, maximumAge: 60_000 },
    ),
  )

// Browsers have no geocoder. The offline one is loaded when first needed.
const ownGeocoder = () => import('./offlineGeocoder')

export const deviceLocation: DeviceLocation = {
  readPermission,
  // Browsers ask for permission when the position is first read.
  requestPermission: () => getPosition().then(readPermission, readPermission),
  getPosition,
  geocode: async query => (await ownGeocoder()).findPositions(query),
  reverseGeocode: async position => (await ownGeocoder()).findPlaces(position),
}
