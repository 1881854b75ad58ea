import { useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { deviceLocation } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

/** The screen stands in two tabs and asks once for both. */
let locationPermissionAsked = false

/** Where the user is, read each time the screen gains the focus; null where he doesn't let us know. */
export function useUserLocation(isReady: boolean, onLocated: (position: MapPoint) => void): MapPoint | null {
  const [userLocation, setUserLocation] = useState<MapPoint | null>(null)

  useOnFocus(async isCurrent => {
    if (!isReady) return
    const position = await locate(isCurrent).catch(() => null)
    if (!position) return
    setUserLocation(earlier => (isSamePoint(earlier, position) ? earlier : position))
    onLocated(position)
  }, isReady)

  return userLocation
}

async function locate(isCurrent: () => boolean): Promise<MapPoint | null> {
  let permission = await deviceLocation.readPermission()
  if (permission !== 'granted' && !locationPermissionAsked && isCurrent()) {
    locationPermissionAsked = true
    permission = await deviceLocation.requestPermission()
  }
  return permission === 'granted' && isCurrent() ? deviceLocation.getPosition() : null
}

const isSamePoint = (a: MapPoint | null, b: MapPoint) => a?.latitude === b.latitude && a.longitude === b.longitude
