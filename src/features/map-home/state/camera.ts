import { createRef } from 'react'
import { type LayoutChangeEvent } from 'react-native'

import { runAfterInteractions } from '@/core/hooks'
import { type MapListing } from '@/domain/listing'
import { type MapBounds } from '@/domain/search'
import { type EdgePadding, type MapHandle, type MapPoint } from '@/platform/map'

import { regionForMapBounds } from '../map/mapArea'
import { publicPositionOf } from '../map/publicPositionOf'

/** Keeps the markers clear of the bar above and the cards below. */
const AROUND_LISTINGS: EdgePadding = { top: 120, right: 80, bottom: 280, left: 80 }

export type Camera = ReturnType<typeof createCamera>

/**
 * Controls all movements of the map. A selected listing is shown at once, a new list after the running transitions, and
 * the user's position only if nothing else has moved the map since its tab was opened.
 */
export function createCamera() {
  const mapRef = createRef<MapHandle>()
  let awaitsPosition = false
  let callOff = () => {}
  /** The part of the map's height that the cards cover. */
  let coveredShare = 0

  function move(go: () => void) {
    callOff()
    awaitsPosition = false
    go()
  }

  const flyTo = ({ latitude, longitude }: MapPoint, latitudeDelta: number, longitudeDelta: number, ms: number) =>
    mapRef.current?.animateToRegion({ latitude, longitude, latitudeDelta, longitudeDelta }, ms)

  /** Centres the point, or shows it just above the cards if these reach over the centre on a low screen. */
  const flyToSeen = ({ latitude, longitude }: MapPoint, latitudeDelta: number, longitudeDelta: number, ms: number) => {
    const rise = Math.max(0, coveredShare + 0.02 - 0.5) * latitudeDelta
    flyTo({ latitude: latitude - rise, longitude }, latitudeDelta, longitudeDelta, ms)
  }

  const fitTo = (listings: readonly MapListing[], area: MapBounds | null) => {
    const [first, ...others] = listings.map(publicPositionOf)
    if (first && others.length > 0) mapRef.current?.fitToPoints([first, ...others], AROUND_LISTINGS)
    else if (first) flyToSeen(first, 0.03, 0.02, 650)
    else if (area) mapRef.current?.animateToRegion(regionForMapBounds(area), 650)
  }

  return {
    mapRef,

    /** The `onLayout` of the cards, whose lower edge is that of the map. */
    noteCards: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      coveredShare = layout.height / (layout.y + layout.height)
    },

    showListing: (listing: MapListing) => move(() => flyToSeen(publicPositionOf(listing), 0.035, 0.02, 350)),

    /** Shows the area if the list is empty. */
    showList: (listings: readonly MapListing[], area: MapBounds | null) => move(() => fitTo(listings, area)),

    /** Zooms to the size of a town, for picking an area. */
    showArea: (center: MapPoint, ms: number) => move(() => flyTo(center, 0.16, 0.12, ms)),

    /** `read` returns the list at the time when the camera moves. */
    showListSoon: (delayMs: number, read: () => { listings: readonly MapListing[]; area: MapBounds | null }) =>
      move(() => {
        let timer: ReturnType<typeof setTimeout> | undefined
        const cancel = runAfterInteractions(() => {
          timer = setTimeout(() => {
            const { listings, area } = read()
            fitTo(listings, area)
          }, delayMs)
        })
        callOff = () => {
          cancel()
          clearTimeout(timer)
        }
      }),

    /** Call it when the user opens the tab. The map moves to the user's position once that is found. */
    awaitPosition: () => {
      awaitsPosition = true
    },
    showPosition: (position: MapPoint) => {
      if (awaitsPosition) move(() => flyToSeen(position, 0.12, 0.08, 500))
    },
    stop: () => callOff(),
  }
}
