import { act, useEffect, useImperativeHandle } from 'react'
import { View } from 'react-native'

import { createFakeState } from '@/testing/fakes'

import { type EdgePadding, type MapCamera, type MapPoint, type MapRegion, type MapViewProps } from './types'

export type * from './types'

export type MapFlight =
  { to: MapRegion | MapCamera; durationMs: number } | { toPoints: readonly MapPoint[]; padding: EdgePadding }

const state = createFakeState(() => ({ maps: [] as MapViewProps[], flights: [] as MapFlight[] }))

/** Props of the map that was rendered last. */
const shownMap = () => {
  const props = state.maps.at(-1)
  if (!props) throw new Error('No map is shown')
  return props
}

export const fakeMap = {
  get props() {
    return shownMap()
  },
  get flights() {
    return state.flights
  },
  pressMarker: (markerId: string) => act(() => shownMap().onMarkerPress?.(markerId)),
  setSize: (width: number, height: number) => act(() => shownMap().onSizeChange?.({ width, height })),
  /** Reports that the map is moving, and now shows this region. */
  move: (region: MapRegion) => act(() => shownMap().onRegionChange?.(region)),
  /** Reports that the map has stopped here. */
  rest: (region: MapRegion, byGesture = true) => act(() => shownMap().onRegionChangeComplete?.(region, byGesture)),
}

export function MapView(props: MapViewProps) {
  useEffect(() => {
    state.maps.push(props)
    return () => void state.maps.splice(state.maps.indexOf(props), 1)
  }, [props])

  useImperativeHandle(
    props.ref,
    () => ({
      animateToRegion: (to, durationMs) => void state.flights.push({ to, durationMs }),
      animateToCamera: (to, durationMs) => void state.flights.push({ to, durationMs }),
      fitToPoints: (toPoints, padding) => void state.flights.push({ toPoints, padding }),
    }),
    [],
  )

  return <View style={props.style} accessibilityLabel={props.accessibilityLabel} />
}
