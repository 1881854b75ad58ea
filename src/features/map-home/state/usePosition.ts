import { useState } from 'react'

import { locateUser, useOnFocus } from '@/core/hooks'
import { type MapPoint } from '@/platform/map'

import { type Camera } from './camera'

/** The screen stands in two tabs and asks once for both. */
let hasAsked = false

/** Where the user is, read each time the screen gains the focus; the map goes there when nothing else moves it. */
export function usePosition(isReady: boolean, camera: Camera): MapPoint | null {
  const [position, setPosition] = useState<MapPoint | null>(null)

  useOnFocus(async isCurrent => {
    if (!isReady) return
    const showPosition = camera.awaitPosition()
    const mayAsk = !hasAsked
    hasAsked = true
    const found = await locateUser({ mayAsk })
    if (!found || !isCurrent()) return
    setPosition(earlier => (earlier && isSamePoint(earlier, found) ? earlier : found))
    showPosition(found)
  }, isReady)

  return position
}

const isSamePoint = (a: MapPoint, b: MapPoint) => a.latitude === b.latitude && a.longitude === b.longitude
