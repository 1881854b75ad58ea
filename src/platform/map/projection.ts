import { type MapRegion } from './types'

/** The latitude as the map draws it, in the same measure as the longitude. */
export const projectLatitude = (latitude: number) =>
  (Math.log(Math.tan(Math.PI / 4 + (latitude * Math.PI) / 360)) * 180) / Math.PI

/** The zoom level at which the whole region just fits into the view; at level 0 the world is 512 points wide. */
export function zoomForRegion(region: MapRegion, view: { width: number; height: number }): number {
  const { latitude, latitudeDelta, longitudeDelta } = region
  const height = projectLatitude(latitude + latitudeDelta / 2) - projectLatitude(latitude - latitudeDelta / 2)
  const pointsPerDegree = Math.min(view.width / longitudeDelta, view.height / height)
  return Math.log2((pointsPerDegree * 360) / 512)
}
