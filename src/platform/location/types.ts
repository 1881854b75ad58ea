export type LocationPermission = 'granted' | 'denied' | 'undetermined'

export type Position = { latitude: number; longitude: number }

/** `accuracy` is in metres: several thousand if the user only allows the approximate location. */
export type DevicePosition = Position & { accuracy?: number | null }

/** What the geocoder says about a point. Every field may be missing, and which one holds the town varies. */
export type GeocodedPlace = {
  city?: string | null
  district?: string | null
  street?: string | null
  streetNumber?: string | null
  /** The place's own name: often the street line, sometimes a village or a building. */
  name?: string | null
  /** The county. */
  subregion?: string | null
  /** The province. */
  region?: string | null
  country?: string | null
  isoCountryCode?: string | null
}

export type DeviceLocation = {
  /** The user's decision so far. Never asks. */
  readPermission: () => Promise<LocationPermission>
  /** Asks the user if the system still allows it. */
  requestPermission: () => Promise<LocationPermission>
  /**
   * Where the device is, at balanced accuracy. Rejects when that can't be read. `isWanted`: the user has just asked for
   * it, so the system may offer to switch its location on.
   */
  getPosition: (options?: { isWanted?: boolean }) => Promise<DevicePosition>
  /**
   * Returns the points that a text may mean, the best first; empty if nothing is found. For an unknown address, some
   * devices return the centre of its street or town. Rejects if the geocoder can't be reached.
   */
  geocode: (query: string) => Promise<Position[]>
  /** The places at a point, the best first; empty when nothing is known. Some devices know only towns. */
  reverseGeocode: (position: Position) => Promise<GeocodedPlace[]>
}
