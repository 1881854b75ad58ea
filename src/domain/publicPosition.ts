export type PublicMapPresentation = {
  latitude: number
  longitude: number
  mode: 'pin' | 'circle'
  /** 0 for a pin. */
  circleRadiusM: number
  /** The span that the map shows around the position, in degrees. */
  latitudeDelta: number
  longitudeDelta: number
  obfuscated: boolean
}

export type PublicPositionRequest = {
  lat: number
  lng: number
  /** Seed for the circle's offset; by default the position itself. */
  offerId?: number | string | null
  isExactLocation: boolean
  viewerIsOwner: boolean
}

const EARTH_RADIUS_M = 6378137
const MIN_OFFSET_M = 80
const MAX_OFFSET_M = 170
const CIRCLE_RADIUS_M = 250
const PIN_SPAN = 0.015
const CIRCLE_SPAN = 0.018

// Must be the same in all clients: two different circles for one listing would reveal its address where they overlap.
const OFFSET_TAG = 'offer:'

/** Where visitors see a listing: as a pin, or as a circle around a shifted position if its address is hidden. */
export function getPublicMapPresentation(request: PublicPositionRequest): PublicMapPresentation {
  const { lat, lng, offerId, isExactLocation, viewerIsOwner } = request
  const { latitude, longitude, obfuscated } = obfuscatePublicCoords(
    lat,
    lng,
    offerId,
    !isExactLocation && !viewerIsOwner,
  )
  const span = obfuscated ? CIRCLE_SPAN : PIN_SPAN
  return {
    latitude,
    longitude,
    mode: obfuscated ? 'circle' : 'pin',
    circleRadiusM: obfuscated ? CIRCLE_RADIUS_M : 0,
    latitudeDelta: span,
    longitudeDelta: span,
    obfuscated,
  }
}

export function obfuscatePublicCoords(
  latitude: number,
  longitude: number,
  offerId: number | string | null | undefined,
  hide: boolean,
): { latitude: number; longitude: number; obfuscated: boolean } {
  if (!hide) return { latitude, longitude, obfuscated: false }
  const hash = fnv1a(OFFSET_TAG + (offerId ?? `${latitude.toFixed(5)}:${longitude.toFixed(5)}`))
  const distance = MIN_OFFSET_M + Math.round(((hash >>> 16) / 0xffff) * (MAX_OFFSET_M - MIN_OFFSET_M))
  const bearing = ((hash & 0xffff) / 0xffff) * 2 * Math.PI
  const north = (distance * Math.cos(bearing)) / EARTH_RADIUS_M
  const east = (distance * Math.sin(bearing)) / (EARTH_RADIUS_M * Math.cos((latitude * Math.PI) / 180))
  return { latitude: latitude + degrees(north), longitude: longitude + degrees(east), obfuscated: true }
}

const degrees = (radians: number) => (radians * 180) / Math.PI

function fnv1a(text: string): number {
  let hash = 2166136261
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619)
  return hash >>> 0
}
