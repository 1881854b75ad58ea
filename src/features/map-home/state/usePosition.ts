import { useEffect } from 'react'

import { locateUser, useOnFocus } from '@/core/hooks'
import { type MapPoint } from '@/platform/map'

import { type Camera } from './camera'
import { type HomeStore, useHomeStore } from './homeStore'

/** The screen stands in two tabs and asks once for both. */
let hasAsked = false

type Visit = { isReady: boolean; isTabOpen: boolean }

/** Finds out where the user is each time the screen gains the focus. The map goes there when he comes to the tab. */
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

/** The same place again changes nothing, or every list would be sorted anew. */
export function keepPosition(store: HomeStore, found: MapPoint) {
  const { position } = store.getState()
  const isSame = position?.latitude === found.latitude && position.longitude === found.longitude
  if (!isSame) store.setState({ position: found })
}
