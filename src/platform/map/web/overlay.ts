// What we draw over any base map. All markers are one source, drawn by the GPU.

import { type Feature } from 'geojson'
import { type LayerSpecification, type SourceSpecification, type StyleSpecification } from 'maplibre-gl'

import { lookId } from '../looks'
import { METERS_PER_DEGREE } from '../projection'
import { type MapCircle, type MapMarker, type MapPoint } from '../types'

/**
 * A function, so that each source gets its own object and its own list of features.
 */
const emptySource = (): SourceSpecification => ({
  type: 'geojson',
  data: { type: 'FeatureCollection', features: [] },
})

const sources: Record<string, SourceSpecification> = {
  circles: emptySource(),
  user: emptySource(),
  markers: emptySource(),
}

/**
 * Later layers cover earlier ones: areas lie lowest, then their edges, the user's position and, on
 * top, the markers.
 */
const layers: LayerSpecification[] = [
  {
    id: 'circleArea',
    type: 'fill',
    source: 'circles',
    layout: { 'fill-sort-key': ['get', 'zIndex'] },
    paint: { 'fill-color': ['get', 'fillColor'] },
  },
  {
    id: 'circleEdge',
    type: 'line',
    source: 'circles',
    layout: { 'line-sort-key': ['get', 'zIndex'], 'line-join': 'round' },
    paint: { 'line-color': ['get', 'strokeColor'], 'line-width': ['get', 'strokeWidth'] },
  },
  {
    id: 'user',
    type: 'circle',
    source: 'user',
    paint: {
      'circle-radius': 7,
      'circle-color': '#0A84FF',
      'circle-stroke-width': 3,
      'circle-stroke-color': '#FFFFFF',
      'circle-pitch-alignment': 'map',
    },
  },
  {
    id: 'markers',
    type: 'symbol',
    source: 'markers',
    layout: {
      'icon-image': ['get', 'look'],
      'icon-anchor': ['get', 'anchor'],
      'icon-allow-overlap': true,
      'icon-ignore-placement': true,
      'symbol-sort-key': ['get', 'zIndex'],
    },
  },
]

const sourceIds = Object.keys(sources)

/** Adds our layers to a base map, with their current content. */
export function withOverlay(base: StyleSpecification, current?: StyleSpecification): StyleSpecification {
  // Takes over the sources of the running style, so markers and circles survive a change of the
  // base map. `current` must already contain each of these ids.
  const kept = current && Object.fromEntries(sourceIds.map(id => [id, current.sources[id]!]))
  // Our sources are spread last and win over a base source of the same id; our layers come last
  // and so lie above the base map.
  return { ...base, sources: { ...base.sources, ...(kept ?? sources) }, layers: [...base.layers, ...layers] }
}

/**
 * GeoJSON puts longitude before latitude, the reverse of the order used in our own types.
 */
export const pointFeature = ({ id, latitude, longitude }: MapPoint & { id: string }, properties?: object): Feature => ({
  type: 'Feature',
  id,
  // MapLibre returns the properties of a pressed feature, but no id that is a string.
  properties: { id, ...properties },
  geometry: { type: 'Point', coordinates: [longitude, latitude] },
})

export function markerFeature(marker: MapMarker): Feature {
  const { look, title, zIndex = 0 } = marker
  // Pins, and pictures that don't set an anchor, stand on their point with the bottom edge; dots
  // and bubbles are centred on it.
  const anchor = look.kind === 'pin' ? 'bottom' : look.kind === 'picture' ? (look.anchor ?? 'bottom') : 'center'
  // The id of the look doubles as the image name. When the map has no such image, `supplyPictures`
  // parses the look back out of that name.
  return pointFeature(marker, { title, zIndex, anchor, look: lookId(look) })
}

const CORNERS = 64

export function circleFeature({ id, center, radiusMeters, zIndex = 0, ...style }: MapCircle): Feature {
  const latitudeRadius = radiusMeters / METERS_PER_DEGREE
  // Degrees of longitude shrink with the cosine of the latitude. At 60° the cosine is 0.5, so the
  // ring spans twice as many degrees east to west as north to south.
  const longitudeRadius = latitudeRadius / Math.cos((center.latitude * Math.PI) / 180)
  const ring = Array.from({ length: CORNERS + 1 }, (_, index) => {
    // The modulo maps index 64 back to angle 0, so the last corner equals the first exactly and
    // closes the ring, as GeoJSON requires. The sine of a full turn would be off by a rounding
    // error.
    const angle = ((index % CORNERS) / CORNERS) * 2 * Math.PI
    return [center.longitude + longitudeRadius * Math.cos(angle), center.latitude + latitudeRadius * Math.sin(angle)]
  })
  return { type: 'Feature', id, properties: { ...style, zIndex }, geometry: { type: 'Polygon', coordinates: [ring] } }
}
