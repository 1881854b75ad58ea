import { type MapPoint, type MapRegion } from './types'

export const METERS_PER_DEGREE = 111_195

/** The latitude in the Mercator projection, in the same unit as the longitude. */
const projectLatitude = (latitude: number) =>
  (Math.log(Math.tan(Math.PI / 4 + (latitude * Math.PI) / 360)) * 180) / Math.PI

/** The zoom level at which the whole region just fits into the view; at level 0 the world is 512 points wide. */
export function zoomForRegion(region: MapRegion, view: { width: number; height: number }): number {
  const { latitude, latitudeDelta, longitudeDelta } = region
  const height = projectLatitude(latitude + latitudeDelta / 2) - projectLatitude(latitude - latitudeDelta / 2)
  const pointsPerDegree = Math.min(view.width / longitudeDelta, view.height / height)
  return Math.log2((pointsPerDegree * 360) / 512)
}

/** Whether a point lies in the region, or up to `screensBeside` screens beside it. For a circle, its edge counts. */
export function isNear(
  region: MapRegion,
  { latitude, longitude }: MapPoint,
  radiusMeters = 0,
  screensBeside = 1,
): boolean {
  const radius = radiusMeters / METERS_PER_DEGREE
  const reach = 0.5 + screensBeside
  const across = Math.abs(longitude - region.longitude) % 360
  return (
    Math.abs(latitude - region.latitude) - radius <= reach * region.latitudeDelta &&
    Math.min(across, 360 - across) - radius / Math.cos((latitude * Math.PI) / 180) <= reach * region.longitudeDelta
  )
}

/** Whether the view lies within `screensBeside` screens around the region, and isn't zoomed in much further. */
export function isNearRegion(region: MapRegion, view: MapRegion, screensBeside: number): boolean {
  const isWithin = (side: 'latitude' | 'longitude') => {
    const [width, viewWidth] = [region[`${side}Delta`], view[`${side}Delta`]]
    return Math.abs(view[side] - region[side]) + viewWidth / 2 <= (0.5 + screensBeside) * width
  }
  return isWithin('latitude') && isWithin('longitude') && view.longitudeDelta > region.longitudeDelta / 1.5
}

/** Whether a flight to the region results in this view. It shows more on two sides if the screen has another shape. */
export function isShowingRegion(view: MapRegion, region: MapRegion): boolean {
  const isClose = (difference: number) => Math.abs(difference) < 0.002
  const { latitudeDelta, longitudeDelta } = region
  return (
    isClose((view.latitude - region.latitude) / latitudeDelta) &&
    isClose((view.longitude - region.longitude) / longitudeDelta) &&
    isClose(Math.min(view.latitudeDelta / latitudeDelta, view.longitudeDelta / longitudeDelta) - 1)
  )
}

/** The smallest region that contains all points. */
export function regionAround(points: readonly MapPoint[]): MapRegion {
  let [south, north, west, east] = [90, -90, 180, -180]
  for (const { latitude, longitude } of points) {
    south = Math.min(south, latitude)
    north = Math.max(north, latitude)
    west = Math.min(west, longitude)
    east = Math.max(east, longitude)
  }
  return {
    latitude: (south + north) / 2,
    longitude: (west + east) / 2,
    latitudeDelta: north - south,
    longitudeDelta: east - west,
  }
}
