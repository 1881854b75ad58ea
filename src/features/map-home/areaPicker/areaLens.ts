import { createStore } from 'zustand/vanilla'

import { type MapPoint, type MapRegion } from '@/platform/map'

import { approxKmPerPixel, clampRadius } from '../map/mapArea'

type AreaLens = { center: MapPoint; radiusKm: number; isMoving: boolean }

const WIDEST = 240

export const lensDiameter = (windowWidth: number): number => Math.min(windowWidth * 0.48, WIDEST)

/** The area under the lens in the centre of the map. It is kept for the next time that an area is picked. */
export function createAreaLens() {
  const store = createStore<AreaLens>()(() => ({
    center: { latitude: 52.2297, longitude: 21.0122 },
    radiusKm: 8,
    isMoving: false,
  }))
  let map = { width: 0, height: 0 }

  function look(region: MapRegion, isMoving: boolean) {
    if (map.width === 0 || map.height === 0) return store.setState({ isMoving })
    const { latitude, longitude } = region
    const { kmPerPxAvg } = approxKmPerPixel(region, map.width, map.height)
    const radiusKm = Math.round(clampRadius((lensDiameter(map.width) / 2) * kmPerPxAvg) * 10) / 10
    store.setState({ center: { latitude, longitude }, radiusKm, isMoving })
  }
  return {
    ...store,
    resize: (size: typeof map) => {
      map = size
    },
    /** Call it while the map is moving. */
    follow: (region: MapRegion) => look(region, true),
    /** Call it when the map has stopped. */
    settle: (region: MapRegion) => look(region, false),
  }
}
