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
 * The only one that moves the map. Each move has a reason: what the user has just chosen goes at once, a list that was
 * just shown a moment after the running transitions, and the user's position only if nothing else has moved the map
 * since its tab was opened.
 */
export function createCamera() {
  const mapRef = createRef<MapHandle>()
  let awaitsPosition = false
  let callOff = () => {}
  /** The share of the map below the upper edge of the cards. */
  let coveredShare = 0

  function move(go: () => void) {
    callOff()
    awaitsPosition = false
    go()
  }

  const flyTo = ({ latitude, longitude }: MapPoint, latitudeDelta: number, longitudeDelta: number, ms: number) =>
    mapRef.current?.animateToRegion({ latitude, longitude, latitudeDelta, longitudeDelta }, ms)

  /** The point comes into the middle, or just above the cards where a low screen has them there. */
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

    /** The `onLayout` of the cards, which end where the map ends. */
    noteCards: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      coveredShare = layout.height / (layout.y + layout.height)
    },

    showListing: (listing: MapListing) => move(() => flyToSeen(publicPositionOf(listing), 0.035, 0.02, 350)),

    /** The area stands in for an empty list. */
    showList: (listings: readonly MapListing[], area: MapBounds | null) => move(() => fitTo(listings, area)),

    /** A town around the point, to pick an area from. */
    showArea: (center: MapPoint, ms: number) => move(() => flyTo(center, 0.16, 0.12, ms)),

    /** `read` gives the list as it is when the camera goes. */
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

    /** The user has come to the map; it goes to the user's position once that is there. */
    awaitPosition: () => {
      awaitsPosition = true
    },
    showPosition: (position: MapPoint) => {
      if (awaitsPosition) move(() => flyToSeen(position, 0.12, 0.08, 500))
    },
    stop: () => callOff(),
  }
}
