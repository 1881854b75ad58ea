/*
 * Shows the map in a browser by keeping an imperative map object, loaded on demand, in step with
 * React props. Markers are first clustered, then culled to an area around the view, and effects
 * hand the result to the map. In return, the map reports presses, moves and rests: a move may
 * shift the drawn area, and a rest sets the zoom level for clustering. Until the map exists,
 * settings wait in the props and a requested flight in a ref.
 */
import { useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'

import { isCluster, useClusters } from './clusters'
import { cullMapItems } from './culling'
import { isNearRegion } from './projection'
import { type MapCircle, type MapMarker, type MapRegion, type MapViewProps } from './types'
import { type WebMap } from './web/createMap'

/**
 * One shared array, because a new one as default would differ on each render, and the markers
 * would be culled and set again every time.
 */
const noMarkers: readonly MapMarker[] = []
const noCircles: readonly MapCircle[] = []

/** Markers are drawn up to this many screens beyond the view, so that panning finds them there. */
const DRAWN_BESIDE = 0.5

/** Shown until the map has loaded: the colour of its towns. */
const ground = { light: '#EAE6DD', dark: '#222831' }

export function MapView(props: MapViewProps) {
  const { ref, accessibilityLabel, mapType = 'standard', isDark = false, showsUserLocation = false, padding } = props
  const { markers = noMarkers, circles = noCircles, clustering } = props
  const {
    canPan = true,
    canZoom = true,
    canTapToZoom = true,
    canTilt = false,
    isStill = false,
    isCovered = false,
  } = props
  const container = useRef<View>(null)
  const width = useRef(0)
  const [map, setMap] = useState<WebMap | null>(null)
  const earlyFlight = useRef<(map: WebMap) => void>(null)
  const { shown, follow, regionInside } = useClusters(markers, clustering)

  const [area, setArea] = useState<MapRegion>()
  // Returning the old area makes React skip the render, so most small moves cost no culling. The
  // margin must be the one used for culling, or the view could leave the part that has markers.
  const draw = useCallback(
    (view: MapRegion) => setArea(area => (area && isNearRegion(area, view, DRAWN_BESIDE) ? area : view)),
    [],
  )
  const drawn = useMemo(
    () =>
      area
        ? cullMapItems([area], { markers: shown, circles }, DRAWN_BESIDE)
        : { markers: noMarkers, circles: noCircles },
    [area, shown, circles],
  )

  const handlers = {
    onPress: (markerId: string) => {
      const marker = shown.find(({ id }) => id === markerId)
      // A cluster is unknown to the parent, so its press stays here and zooms to a quarter of the
      // region: from 0.4 to 0.1 degrees, which is two zoom levels.
      if (marker && isCluster(marker)) map?.animateToRegion(regionInside(marker), 350)
      else props.onMarkerPress?.(markerId)
    },
    onMove: (region: MapRegion) => {
      draw(region)
      props.onRegionChange?.(region)
    },
    onRest: (region: MapRegion, byGesture: boolean) => {
      follow(region, width.current)
      props.onRegionChangeComplete?.(region, byGesture)
    },
  }
  // The map keeps the callbacks it got when it was created. They go through this ref to reach the
  // props and state of the latest render.
  const latest = useRef(handlers)
  useEffect(() => {
    latest.current = handlers
  })

  // Holds the values of the first render, so that later changes to these props don't create the
  // map anew.
  const opening = useRef({ initialView: props.initialView, isStill })
  useEffect(() => {
    let created: WebMap | undefined
    let isGone = false
    // The map library is large; it must not hold up the first screen.
    void import('./web/createMap')
      .then(({ createMap }) => {
        // After an unmount during loading, the cleanup has already run, and nothing would remove a
        // map created now.
        if (isGone || isCovered) return
        created = createMap(container.current as unknown as HTMLElement, {
          ...opening.current,
          onPress: markerId => latest.current.onPress(markerId),
          onMove: region => latest.current.onMove(region),
          onRest: (region, byGesture) => latest.current.onRest(region, byGesture),
        })
        // Doesn't wait for a first move: without a zoom level `useClusters` returns no clustered
        // markers, and without an area nothing is drawn.
        follow(created.getRegion(), width.current)
        draw(created.getRegion())
        setMap(created)
      })
      // A browser without WebGL goes on without a map.
      .catch((error: unknown) => console.warn("The map can't be drawn.", error))
    return () => {
      isGone = true
      created?.remove()
      setMap(null)
    }
  }, [follow, draw, isCovered])

  useImperativeHandle(ref, () => {
    // Before the map exists, only the last requested flight is kept.
    const fly = (start: (map: WebMap) => void) => {
      if (map) start(map)
      else earlyFlight.current = start
    }
    return {
      animateToRegion: (region, durationMs) => fly(web => web.animateToRegion(region, durationMs)),
      animateToCamera: (camera, durationMs) => fly(web => web.animateToCamera(camera, durationMs)),
      fitToPoints: (points, edges) => fly(web => web.fitToPoints(points, edges)),
    }
  }, [map])

  useEffect(() => {
    if (!map) return
    earlyFlight.current?.(map)
    // Cleared so that a map created later doesn't repeat the flight.
    earlyFlight.current = null
  }, [map])
  // This and the following effects depend on `map` too, so a new map gets all current settings.
  useEffect(() => map?.setBase(mapType, isDark), [map, mapType, isDark])
  useEffect(() => map?.setMarkers(drawn.markers), [map, drawn])
  useEffect(() => map?.setCircles(drawn.circles), [map, drawn])
  useEffect(() => map?.setLabel(accessibilityLabel), [map, accessibilityLabel])
  useEffect(() => {
    if (padding) map?.setPadding(padding)
  }, [map, padding])
  useEffect(() => {
    if (!isStill) map?.setGestures({ canPan, canZoom, canTapToZoom, canTilt })
  }, [map, isStill, canPan, canZoom, canTapToZoom, canTilt])
  // What `showUser` returns serves as the cleanup, run when the prop is switched off or the map
  // goes.
  useEffect(() => (showsUserLocation ? map?.showUser() : undefined), [map, showsUserLocation])

  const layOut = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // Screens in the background get a layout of size 0.
    if (!layout.width || !layout.height) return
    width.current = layout.width
    map?.resize()
    props.onSizeChange?.({ width: layout.width, height: layout.height })
  }

  return (
    <View
      style={[{ backgroundColor: isDark ? ground.dark : ground.light }, props.style]}
      pointerEvents={isStill ? 'none' : 'auto'}
      onLayout={layOut}
    >
      {/* MapLibre adds class names to this element. A change of its style would remove them. */}
      <View ref={container} style={StyleSheet.absoluteFill} />
    </View>
  )
}
