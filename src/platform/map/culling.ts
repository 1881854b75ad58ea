import { levelOf } from './looks'
import { isNear, METERS_PER_DEGREE } from './projection'
import { type MapCircle, type MapMarker, type MapPoint, type MapRegion } from './types'

/** Number of pins that cover the screen of a phone. */
const CROWD = 300

/** Width of the screen, in pins. */
const PINS_ACROSS = 16

type Drawn = { markers: readonly MapMarker[]; circles: readonly MapCircle[] }

/**
 * Returns the items to draw while these areas are visible; all of them if there are no areas. Every item slows the map
 * down, even out of sight. If there are too many, only the top marker of each spot is drawn, up to `crowdBeside`
 * screens beyond the areas, and no circle that is smaller than a pin.
 */
export function cullMapItems(areas: readonly MapRegion[], { markers, circles }: Drawn, crowdBeside = 0.1): Drawn {
  if (areas.length === 0) return { markers, circles }
  const isAround = (point: MapPoint, radiusMeters = 0, screens?: number) =>
    areas.some(area => isNear(area, point, radiusMeters, screens))
  const nearMarkers = markers.filter(marker => isAround(marker))
  const nearCircles = circles.filter(({ center, radiusMeters }) => isAround(center, radiusMeters))
  if (nearMarkers.length <= CROWD) return { markers: nearMarkers, circles: nearCircles }

  const widths = areas.map(({ latitudeDelta, longitudeDelta }) => Math.max(longitudeDelta, 0.75 * latitudeDelta))
  const pinWidth = Math.max(...widths) / PINS_ACROSS
  const uppermost = new Map<string, MapMarker>()
  for (const marker of nearMarkers) {
    if (!isAround(marker, 0, crowdBeside)) continue
    const spot = `${Math.floor(marker.latitude / pinWidth)} ${Math.floor(marker.longitude / pinWidth)}`
    const other = uppermost.get(spot)
    if (!other || levelOf(marker) > levelOf(other)) uppermost.set(spot, marker)
  }
  return {
    markers: [...uppermost.values()],
    circles: nearCircles.filter(({ radiusMeters }) => radiusMeters > pinWidth * METERS_PER_DEGREE),
  }
}
