import { locateUser, useOnFocus } from '@/core/hooks'
import { type MapPoint } from '@/platform/map'

import { type Camera } from './camera'
import { type HomeStore, useHomeStore } from './homeStore'

/** The screen stands in two tabs and asks once for both. */
let hasAsked = false

/** Finds out where the user is each time the screen gains the focus; the map goes there when nothing else moves it. */
export function usePosition(isReady: boolean, camera: Camera) {
  const store = useHomeStore()
  useOnFocus(async isCurrent => {
    if (!isReady) return
    const showPosition = camera.awaitPosition()
    const mayAsk = !hasAsked
    hasAsked = true
    const found = await locateUser({ mayAsk })
    if (!found || !isCurrent()) return
    keepPosition(store, found)
    showPosition(found)
  }, isReady)
}

/** The same place again changes nothing, or every list would be sorted anew. */
export function keepPosition(store: HomeStore, found: MapPoint) {
  const { position } = store.getState()
  const isSame = position?.latitude === found.latitude && position.longitude === found.longitude
  if (!isSame) store.setState({ position: found })
}
