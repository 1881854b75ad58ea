/*
 * Builds a complete MapLibre style from data bundled with the program. When the module loads, the
 * shapes, towns and road lists become one array of GeoJSON features, each tagged with a `kind`.
 * `builtInStyle` then wraps that shared array in a source and stacks layers over it, each picking
 * its features by kind and its colours from one of three palettes. Only colours, patterns and the
 * optional photos differ between looks; the geometry is the same for all.
 */
import { type Feature, type Geometry } from 'geojson'
import { type FilterSpecification, type StyleSpecification } from 'maplibre-gl'

import { towns } from '../../location/gazetteer'
import { type GroundColors, groundId } from './ground'
import { BORDERS, LAKES, LAND, POLAND, POLISH_COAST, RIVERS, ROADS, type Shape, WOODS } from './world'

/**
 * Longitude comes first, as GeoJSON demands, unlike `MapPoint` and the order in which people say
 * it.
 */
type Coordinates = [number, number][]

/**
 * A shape is a flat list of alternating longitudes and latitudes: [21, 52, 22, 53] becomes [[21,
 * 52], [22, 53]]. A leftover value at the end is dropped, because the length is rounded down.
 */
const points = (shape: Shape): Coordinates =>
  Array.from({ length: shape.length / 2 }, (_, index) => [shape[2 * index]!, shape[2 * index + 1]!])

/**
 * `kind` is what the layer filters look for. The other properties are spread after it, so one that
 * is also called `kind` would replace it.
 */
const feature = (kind: string, geometry: Geometry, properties?: object): Feature => ({
  type: 'Feature',
  properties: { kind, ...properties },
  geometry,
})

/**
 * GeoJSON wants a ring to end where it starts, so the first point is repeated here and callers
 * pass open rings. A ring must not be empty. The extra brackets make it the outer ring of a
 * polygon without holes.
 */
const area = (kind: string, ring: Coordinates) => feature(kind, { type: 'Polygon', coordinates: [[...ring, ring[0]!]] })

const line = (kind: string, coordinates: Coordinates, properties?: object) =>
  feature(kind, { type: 'LineString', coordinates }, properties)

/** An irregular round shape, as woods and towns have; its sizes are half widths in km. */
function blob(longitude: number, latitude: number, east: number, north: number): Coordinates {
  // Derived from the place alone, so a town or wood keeps the same outline at every start, while
  // its neighbours look different.
  const seed = longitude * 7 + latitude * 13
  const kmPerDegree = 111.2
  return Array.from({ length: 48 }, (_, index) => {
    const angle = (index / 48) * 2 * Math.PI
    // The waves add up to 0.26 at most, so the edge stays between 0.64 and 1.16 times the half
    // width and never crosses the centre. The angle is multiplied by whole numbers only; otherwise
    // the outline would have a jump where it closes.
    const reach =
      0.9 + 0.12 * Math.sin(3 * angle + seed) + 0.09 * Math.sin(5 * angle + 2 * seed) + 0.05 * Math.sin(11 * angle)
    // Degrees of longitude shrink towards the poles, hence the cosine. At latitude 52, 6 km are
    // 0.054 degrees to the north but 0.088 to the east; without it, blobs would look squeezed.
    return [
      longitude + (Math.cos(angle) * reach * east) / kmPerDegree / Math.cos((latitude * Math.PI) / 180),
      latitude + (Math.sin(angle) * reach * north) / kmPerDegree,
    ]
  })
}

/**
 * If two towns share a name, the later one wins, and roads lead there.
 */
const townNamed = new Map(towns.map(town => [town.name, town]))

/**
 * Each road is a string of town names, separated by a comma and a space, and runs straight from
 * town to town. `flatMap` removes one level of brackets, hence the double ones around a found
 * point.
 */
const roads = ROADS.map(names =>
  names.split(', ').flatMap((name): Coordinates => {
    const town = townNamed.get(name)
    // An unknown name is left out, so the road goes directly from the town before it to the one
    // after. Names must therefore match the gazetteer exactly.
    return town ? [[town.longitude, town.latitude]] : []
  }),
)

/**
 * Made once and shared by all styles, so treat it as read-only. The first entry of `BORDERS` must
 * stay the Polish one, since its index alone gives it the thicker line. The coast is an open line;
 * the two points added at latitude 54.95 turn it into an area of sea. A town with a radius of 10
 * km gets half widths of 6 and 5.5 km before the waves.
 */
const features: Feature[] = [
  ...LAND.map(shape => area('land', points(shape))),
  area('poland', points(POLAND)),
  ...towns.map(({ longitude, latitude, radiusKm }) =>
    area('town', blob(longitude, latitude, radiusKm * 0.6, radiusKm * 0.55)),
  ),
  ...WOODS.map(([longitude, latitude, east, north]) => area('wood', blob(longitude, latitude, east, north))),
  ...LAKES.map(shape => area('water', points(shape))),
  // Drawn over the towns, because those on the coast reach into the sea.
  area('water', [...points(POLISH_COAST), [19.62, 54.95], [14.226, 54.95]]),
  ...RIVERS.map(({ width, course }) => line('river', points(course), { width })),
  ...BORDERS.map((shape, index) => line('border', points(shape), { isPolish: index === 0 })),
  ...roads.map(road => line('road', road)),
  ...towns.flatMap(({ name, longitude, latitude, radiusKm, districts }) => [
    feature('townName', { type: 'Point', coordinates: [longitude, latitude] }, { name, size: radiusKm }),
    ...districts.map(district =>
      feature(
        'districtName',
        { type: 'Point', coordinates: [district.longitude, district.latitude] },
        { name: district.name },
      ),
    ),
  ]),
]

type Palette = GroundColors & {
  /**
   * Also colours the horizon and the fog of a tilted map.
   */
  land: string
  poland: string
  /**
   * Used for the sea, lakes and rivers alike, so that a river mouth shows no seam, and for the
   * sky.
   */
  water: string
  town: string
  wood: string
  road: string
  /**
   * Lies under the road as a wider line: at zoom 12 it is 6 wide and the road 4, which leaves an
   * edge of 1 on both sides.
   */
  roadEdge: string
  border: string
  text: string
  halo: string
}

/**
 * In `hybrid`, photos cover these ground colours where they have loaded; borders and names lie
 * above the photos, so they need to stand out against both.
 */
const palettes: Record<'light' | 'dark' | 'hybrid', Palette> = {
  light: {
    land: '#ECEAE4',
    poland: '#F6F4EE',
    water: '#A6D2EA',
    town: '#EAE6DD',
    wood: '#CBE5BF',
    road: '#FFE9B0',
    roadEdge: '#E3C98C',
    border: '#A592B5',
    text: '#3D4654',
    halo: '#FFFFFF',
    street: '#FFFFFF',
    house: '#DFD9CC',
    park: '#CBE5BF',
    field: '#EEEBDC',
    tree: '#BCDBAE',
  },
  dark: {
    land: '#15191F',
    poland: '#1B2028',
    water: '#14394F',
    town: '#222831',
    wood: '#1D3329',
    road: '#46525F',
    roadEdge: '#161A20',
    border: '#5D6479',
    text: '#C9D1DE',
    halo: '#11151A',
    street: '#2F3743',
    house: '#2A313C',
    park: '#1B2D26',
    field: '#1F252D',
    tree: '#244034',
  },
  hybrid: {
    land: '#35432F',
    poland: '#3D4C35',
    water: '#0F2C40',
    town: '#55564C',
    wood: '#24381F',
    road: '#A59C78',
    roadEdge: '#3A3A30',
    border: '#E3DCA8',
    text: '#FFFFFF',
    halo: '#16190F',
    street: '#77766A',
    house: '#6C6A5E',
    park: '#2C4426',
    field: '#4B5A3C',
    tree: '#1B2D17',
  },
}

/**
 * The string must be one that was passed to `feature`; a layer with an unmatched kind is simply
 * empty, without an error.
 */
const isKind = (kind: string): FilterSpecification => ['==', ['get', 'kind'], kind]
/**
 * Must equal the key under `sources` below, or the layers refer to a source that doesn't exist.
 */
const source = 'ground'

/** A simple map that needs no network: what shows when no other map is set, or can't be loaded. */
export function builtInStyle(look: 'light' | 'dark' | 'hybrid', satelliteTilesUrl = ''): StyleSpecification {
  const colors = palettes[look]
  // The colours for the three pattern layers: fields, streets and trees.
  const ground: GroundColors = {
    street: colors.street,
    house: colors.house,
    park: colors.park,
    field: colors.field,
    tree: colors.tree,
  }
  // Decides on both the source and the layer of the photos, because a layer without its source is
  // an error.
  const hasPhotos = look === 'hybrid' && satelliteTilesUrl !== ''
  // Layers are drawn in this order, the first at the bottom, so moving one changes what it hides.
  // River widths double with each zoom level from 9 to 19, as the ground does: a `width` of 186
  // gives 2 at zoom 9 and 2046 at zoom 19. Below that, the minimum of 1.4 keeps small rivers
  // visible. Names of larger towns get a lower sort key, so they are placed first and win where
  // names collide.
  return {
    version: 8,
    sources: {
      ground: { type: 'geojson', data: { type: 'FeatureCollection', features }, maxzoom: 14 },
      ...(hasPhotos && { photos: { type: 'raster', tiles: [satelliteTilesUrl], tileSize: 256, maxzoom: 19 } }),
    },
    sky: {
      'sky-color': colors.water,
      'horizon-color': colors.land,
      'fog-color': colors.land,
      'sky-horizon-blend': 0.6,
    },
    layers: [
      { id: 'sea', type: 'background', paint: { 'background-color': colors.water } },
      { id: 'land', type: 'fill', source, filter: isKind('land'), paint: { 'fill-color': colors.land } },
      { id: 'poland', type: 'fill', source, filter: isKind('poland'), paint: { 'fill-color': colors.poland } },
      {
        id: 'fields',
        type: 'fill',
        source,
        filter: isKind('land'),
        minzoom: 10,
        paint: { 'fill-pattern': groundId('country', ground) },
      },
      { id: 'town', type: 'fill', source, filter: isKind('town'), paint: { 'fill-color': colors.town } },
      {
        id: 'streets',
        type: 'fill',
        source,
        filter: isKind('town'),
        minzoom: 11,
        paint: { 'fill-pattern': groundId('town', ground) },
      },
      { id: 'wood', type: 'fill', source, filter: isKind('wood'), minzoom: 5, paint: { 'fill-color': colors.wood } },
      {
        id: 'trees',
        type: 'fill',
        source,
        filter: isKind('wood'),
        minzoom: 11,
        paint: { 'fill-pattern': groundId('wood', ground) },
      },
      { id: 'water', type: 'fill', source, filter: isKind('water'), paint: { 'fill-color': colors.water } },
      {
        id: 'river',
        type: 'line',
        source,
        filter: isKind('river'),
        minzoom: 4,
        layout: { 'line-cap': 'round', 'line-join': 'round' },
        paint: {
          'line-color': colors.water,
          // As wide as the river really is, once that can be seen.
          'line-width': [
            'interpolate',
            ['exponential', 2],
            ['zoom'],
            4,
            0.8,
            9,
            ['max', 1.4, ['/', ['get', 'width'], 93]],
            19,
            ['*', ['get', 'width'], 11],
          ],
        },
      },
      {
        id: 'roadEdge',
        type: 'line',
        source,
        filter: isKind('road'),
        minzoom: 6,
        layout: { 'line-cap': 'round', 'line-join': 'round' },
        paint: {
          'line-color': colors.roadEdge,
          'line-width': ['interpolate', ['exponential', 1.5], ['zoom'], 6, 1.6, 12, 6, 18, 34],
        },
      },
      {
        id: 'road',
        type: 'line',
        source,
        filter: isKind('road'),
        minzoom: 6,
        layout: { 'line-cap': 'round', 'line-join': 'round' },
        paint: {
          'line-color': colors.road,
          'line-width': ['interpolate', ['exponential', 1.5], ['zoom'], 6, 0.8, 12, 4, 18, 28],
        },
      },
      ...(hasPhotos ? [{ id: 'photos', type: 'raster' as const, source: 'photos' }] : []),
      {
        id: 'border',
        type: 'line',
        source,
        filter: isKind('border'),
        paint: {
          'line-color': colors.border,
          'line-width': ['case', ['get', 'isPolish'], 1.6, 0.8],
          'line-dasharray': [4, 2],
        },
      },
      {
        id: 'districtName',
        type: 'symbol',
        source,
        filter: isKind('districtName'),
        minzoom: 10.5,
        layout: {
          'text-field': ['get', 'name'],
          'text-font': ['system-ui, sans-serif'],
          'text-size': ['interpolate', ['linear'], ['zoom'], 11, 10.5, 15, 14],
          'text-max-width': 8,
          'text-padding': 6,
        },
        paint: {
          'text-color': colors.text,
          'text-opacity': 0.8,
          'text-halo-color': colors.halo,
          'text-halo-width': 1.4,
        },
      },
      {
        id: 'townName',
        type: 'symbol',
        source,
        filter: isKind('townName'),
        layout: {
          'text-field': ['get', 'name'],
          'text-font': ['system-ui, sans-serif'],
          'text-size': [
            'interpolate',
            ['linear'],
            ['zoom'],
            4,
            ['interpolate', ['linear'], ['get', 'size'], 3, 9, 20, 13],
            11,
            ['interpolate', ['linear'], ['get', 'size'], 3, 13, 20, 22],
          ],
          'symbol-sort-key': ['-', 0, ['get', 'size']],
          'text-padding': 8,
        },
        paint: { 'text-color': colors.text, 'text-halo-color': colors.halo, 'text-halo-width': 1.6 },
      },
    ],
  }
}
