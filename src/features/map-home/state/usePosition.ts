import { useEffect } from 'react'

import { locateUser, useOnFocus } from '@/core/hooks'
import { kmBetween, makeSpot } from '@/domain/places'
import { type MapPoint } from '@/platform/map'

import { type Camera } from './camera'
import { type HomeStore, useHomeStore } from './homeStore'

/** Shared by both tabs with this screen, so that the permission is requested only once. */
let hasAsked = false

type Visit = { isReady: boolean; isTabOpen: boolean }

/** Finds the user's position each time the screen gains focus. The map moves there when its tab is opened. */
export function usePosition({ isReady, isTabOpen }: Visit, camera: Camera) {
  const store = useHomeStore()
  useEffect(() => {
    if (isTabOpen) camera.awaitPosition()
  }, [isTabOpen, camera])

  useOnFocus(async isCurrent => {
    if (!isReady) return
    const mayAsk = !hasAsked
    hasAsked = true
    const found = await locateUser({ mayAsk })
    if (!found || !isCurrent()) return
    keepPosition(store, found)
    camera.showPosition(found)
  }, isReady)
}

/** GPS positions always differ slightly, and each new one sorts all lists again. */
const SAME_PLACE_KM = 0.05

export function keepPosition(store: HomeStore, found: MapPoint) {
  const { position } = store.getState()
  const spotOf = ({ latitude, longitude }: MapPoint) => makeSpot(latitude, longitude)
  const isSame = position && kmBetween(spotOf(position), spotOf(found)) < SAME_PLACE_KM
  if (!isSame) store.setState({ position: found })
}
