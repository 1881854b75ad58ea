import { memo, useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import { Platform, View } from 'react-native'
import NativeMap, { Circle, type MapMarker as NativeMarker } from 'react-native-maps'

import { isCluster, useClusters } from './clusters'
import { cullMapItems } from './culling'
import { titledMarker } from './looks'
import { MarkerView } from './MarkerView'
import { regionAround, isShowingRegion } from './projection'
import { type MapCamera, type MapCircle, type MapMarker, type MapRegion, type MapViewProps } from './types'

const noMarkers: readonly MapMarker[] = []
const noCircles: readonly MapCircle[] = []

const DOUBLE_TAP_MS = 350

export function MapView({
  ref,
  style,
  initialView,
  accessibilityLabel,
  mapType = 'standard',
  isDark = false,
  markers = noMarkers,
  circles = noCircles,
  clustering,
  showsUserLocation = false,
  padding,
  canPan = true,
  canZoom = true,
  canTapToZoom = true,
  canTilt = false,
  isStill = false,
  onMarkerPress,
  onSizeChange,
  onRegionChange,
  onRegionChangeComplete,
}: MapViewProps) {
  const map = useRef<NativeMap>(null)
  const width = useRef(0)
  // Null while the map moves.
  const resting = useRef<MapRegion>(null)
  // Apple Maps doesn't report whether a gesture has moved the map.
  const wasTouched = useRef(false)
  const lastTouch = useRef(0)
  const { shown, follow, regionInside } = useClusters(markers, clustering)

  // The visible region and, during a flight, its destination. If empty, everything is drawn.
  const [areas, setAreas] = useState<readonly MapRegion[]>('pitch' in initialView ? [] : [initialView])
  const drawn = useMemo(() => cullMapItems(areas, { markers: shown, circles }), [shown, circles, areas])

  // Google Maps reads its theme only once: after a change, a new map opens in the same place.
  const [opened, setOpened] = useState({ isDark, view: initialView })
  if (Platform.OS === 'android' && opened.isDark !== isDark) {
    setOpened({ isDark, view: 'pitch' in initialView ? initialView : (areas.at(-1) ?? initialView) })
  }

  // The map shows the title of the pressed marker, and keeps it there when another marker is selected.
  const [pressedId, setPressedId] = useState<string>()
  const titledId = useMemo(() => titledMarker(shown, pressedId)?.id, [shown, pressedId])
  const titled = useRef<NativeMarker>(null)
  // Repeated whenever the map has stopped, because Apple Maps creates no marker that is out of sight.
  useEffect(() => {
    titled.current?.showCallout()
  }, [titledId, areas])

  const fly = useCallback((start: (map: NativeMap) => void) => {
    wasTouched.current = false
    resting.current = null
    if (map.current) start(map.current)
  }, [])

  // Draws the markers at the destination before the map arrives there.
  const lookAhead = useCallback((region: MapRegion) => setAreas(([start]) => (start ? [start, region] : [])), [])

  const flyToRegion = useCallback(
    (region: MapRegion, durationMs: number) => {
      // On iOS the map would wait for the end of a flight that never begins, and not report the next move.
      if (Platform.OS === 'ios' && resting.current && isShowingRegion(resting.current, region)) return
      lookAhead(region)
      fly(native => native.animateToRegion(region, durationMs))
    },
    [fly, lookAhead],
  )

  // Apple Maps tilts only if `pitchEnabled` was set before.
  const [flight, setFlight] = useState<{ camera: MapCamera; durationMs: number }>()
  const camera = flight?.camera ?? opened.view
  const isTilted = 'pitch' in camera && camera.pitch > 0
  useEffect(() => {
    if (flight) fly(native => native.animateCamera(flight.camera, { duration: flight.durationMs }))
  }, [fly, flight])

  useImperativeHandle(
    ref,
    () => ({
      animateToRegion: flyToRegion,
      animateToCamera: (camera, durationMs) => setFlight({ camera, durationMs }),
      fitToPoints: (points, edgePadding) => {
        lookAhead(regionAround(points))
        fly(native => native.fitToCoordinates([...points], { edgePadding, animated: true }))
      },
    }),
    [fly, flyToRegion, lookAhead],
  )

  const noteTouch = () => {
    wasTouched.current = true
    resting.current = null
  }

  const press = useCallback(
    (marker: MapMarker) => {
      if (isCluster(marker)) flyToRegion(regionInside(marker), 350)
      else onMarkerPress?.(marker.id)
    },
    [flyToRegion, regionInside, onMarkerPress],
  )

  const reportRest = (region: MapRegion, byGesture: boolean) => {
    if (!onRegionChangeComplete) return
    if (!isTilted) return onRegionChangeComplete(region, byGesture)
    // The far side of a tilted map shows more, so the middle of its region isn't the point in the middle of the view.
    map.current?.getCamera().then(
      ({ center }) => onRegionChangeComplete({ ...region, ...center }, byGesture),
      () => {},
    )
  }

  return (
    <View
      style={style}
      pointerEvents={isStill ? 'none' : 'auto'}
      onTouchStart={({ nativeEvent: { timestamp } }) => {
        // A double tap zooms, so it counts as a gesture.
        if (timestamp - lastTouch.current < DOUBLE_TAP_MS) noteTouch()
        lastTouch.current = timestamp
      }}
      onTouchMove={noteTouch}
      onLayout={({ nativeEvent: { layout } }) => {
        width.current = layout.width
        onSizeChange?.({ width: layout.width, height: layout.height })
      }}
    >
      <NativeMap
        key={String(opened.isDark)}
        ref={map}
        style={{ flex: 1 }}
        {...('pitch' in opened.view ? { initialCamera: opened.view } : { initialRegion: opened.view })}
        accessibilityLabel={accessibilityLabel}
        googleRenderer="LEGACY"
        mapType={mapType}
        userInterfaceStyle={isDark ? 'dark' : 'light'}
        mapPadding={padding}
        showsUserLocation={showsUserLocation}
        showsMyLocationButton={false}
        showsCompass={false}
        toolbarEnabled={false}
        zoomControlEnabled={false}
        moveOnMarkerPress={false}
        rotateEnabled={false}
        scrollEnabled={canPan && !isStill}
        zoomEnabled={canZoom && !isStill}
        zoomTapEnabled={canTapToZoom && !isStill}
        pitchEnabled={(canTilt && !isStill) || (Platform.OS === 'ios' && isTilted)}
        onMarkerSelect={({ nativeEvent }) => setPressedId(nativeEvent.id)}
        onMarkerDeselect={() => setPressedId(undefined)}
        onRegionChange={onRegionChange}
        onRegionChangeComplete={(region, { isGesture }) => {
          resting.current = region
          follow(region, width.current)
          setAreas([region])
          reportRest(region, isGesture || wasTouched.current)
          wasTouched.current = false
        }}
      >
        {drawn.circles.map(circle => (
          <CircleView key={circle.id} {...circle} />
        ))}
        {drawn.markers.map(marker => (
          <MarkerView
            key={marker.id}
            marker={marker}
            native={marker.id === titledId ? titled : undefined}
            onPress={press}
          />
        ))}
      </NativeMap>
    </View>
  )
}

const CircleView = memo(({ radiusMeters, ...circle }: MapCircle) => <Circle {...circle} radius={radiusMeters} />)
