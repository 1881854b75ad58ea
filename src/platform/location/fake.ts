import { createFakeState } from '@/testing/fakes'

import {
  type DeviceLocation,
  type DevicePosition,
  type GeocodedPlace,
  type LocationPermission,
  type Position,
} from './types'

export type * from './types'

/** Null stands for a failure. */
export const fakeLocation = createFakeState(() => ({
  permission: 'granted' as LocationPermission,
  /** What the user answers when asked; without it the permission stays as it is. */
  permissionAnswer: undefined as LocationPermission | undefined,
  permissionRequests: 0,
  position: { latitude: 52.2297, longitude: 21.0122 } as DevicePosition | null,
  geocoded: [] as Position[] | null | ((query: string) => Position[] | Promise<Position[]>),
  geocodeQueries: [] as string[],
  places: [] as GeocodedPlace[] | null | ((position: Position) => GeocodedPlace[] | Promise<GeocodedPlace[]>),
}))

const orFail = <Value>(value: Value | null): Value => {
  if (value === null) throw new Error('The location service failed')
  return value
}

export const deviceLocation: DeviceLocation = {
  readPermission: async () => fakeLocation.permission,
  requestPermission: async () => {
    fakeLocation.permissionRequests++
    fakeLocation.permission = fakeLocation.permissionAnswer ?? fakeLocation.permission
    return fakeLocation.permission
  },
  getPosition: async () => orFail(fakeLocation.position),
  geocode: async query => {
    fakeLocation.geocodeQueries.push(query)
    const { geocoded } = fakeLocation
    return typeof geocoded === 'function' ? geocoded(query) : orFail(geocoded)
  },
  reverseGeocode: async position => {
    const { places } = fakeLocation
    return typeof places === 'function' ? places(position) : orFail(places)
  },
}
