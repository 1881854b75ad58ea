import { memo, useCallback, useEffect, useImperativeHandle, useMemo, useRef, useState } from 'react'
import { View } from 'react-native'
import NativeMap, { Circle, type MapMarker as NativeMarker } from 'react-native-maps'

import { isCluster, useClusters } from './clusters'
import { chooseDrawn } from './drawn'
import { titledMarker } from './looks'
import { MarkerView } from './MarkerView'
import { regionAround } from './projection'
import { type MapCircle, type MapMarker, type MapRegion, type MapViewProps } from './types'

const noMarkers: readonly MapMarker[] = []
const noCircles: readonly MapCircle[] = []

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
  // Apple's maps don't say what moved them.
  const wasTouched = useRef(false)
  const { shown, follow, regionInside } = useClusters(markers, clustering)

  // Where the map is, and where it is going; none stands for the whole world.
  const [areas, setAreas] = useState<readonly MapRegion[]>('pitch' in initialView ? [] : [initialView])
  const drawn = useMemo(() => chooseDrawn(areas, { markers: shown, circles }), [shown, circles, areas])

  // A phone shows the title of a marker that is pressed, and leaves it there when another one is chosen.
  const [pressedId, setPressedId] = useState<string>()
  const titledId = useMemo(() => titledMarker(shown, pressedId)?.id, [shown, pressedId])
  const titled = useRef<NativeMarker>(null)
  // Again with each rest of the map: Apple's maps don't know a marker yet that is out of sight.
  useEffect(() => {
    titled.current?.showCallout()
  }, [titledId, areas])

  const fly = useCallback((start: (map: NativeMap) => void) => {
    wasTouched.current = false
    if (map.current) start(map.current)
  }, [])

  // What is there should be seen on arrival.
  const lookAhead = useCallback((region: MapRegion) => setAreas(([start]) => (start ? [start, region] : [])), [])

  const flyToRegion = useCallback(
    (region: MapRegion, durationMs: number) => {
      lookAhead(region)
      fly(native => native.animateToRegion(region, durationMs))
    },
    [fly, lookAhead],
  )

  useImperativeHandle(
    ref,
    () => ({
      animateToRegion: flyToRegion,
      animateToCamera: (camera, durationMs) => fly(native => native.animateCamera(camera, { duration: durationMs })),
      fitToPoints: (points, edgePadding) => {
        lookAhead(regionAround(points))
        fly(native => native.fitToCoordinates([...points], { edgePadding, animated: true }))
      },
    }),
    [fly, flyToRegion, lookAhead],
  )

  const press = useCallback(
    (marker: MapMarker) => {
      if (isCluster(marker)) flyToRegion(regionInside(marker), 350)
      else onMarkerPress?.(marker.id)
    },
    [flyToRegion, regionInside, onMarkerPress],
  )

  return (
    <View
      style={style}
      pointerEvents={isStill ? 'none' : 'auto'}
      onTouchMove={() => {
        wasTouched.current = true
      }}
      onLayout={({ nativeEvent: { layout } }) => {
        width.current = layout.width
        onSizeChange?.({ width: layout.width, height: layout.height })
      }}
    >
      <NativeMap
        ref={map}
        style={{ flex: 1 }}
        {...('pitch' in initialView ? { initialCamera: initialView } : { initialRegion: initialView })}
        accessibilityLabel={accessibilityLabel}
        googleRenderer="LEGACY"
        mapType={mapType}
        userInterfaceStyle={isDark ? 'dark' : 'light'}
        mapPadding={padding}
        showsUserLocation={showsUserLocation}
        showsMyLocationButton={false}
        showsCompass={false}
        toolbarEnabled={false}
        moveOnMarkerPress={false}
        rotateEnabled={false}
        scrollEnabled={canPan && !isStill}
        zoomEnabled={canZoom && !isStill}
        zoomTapEnabled={canTapToZoom && !isStill}
        pitchEnabled={canTilt && !isStill}
        onMarkerSelect={({ nativeEvent }) => setPressedId(nativeEvent.id)}
        onMarkerDeselect={() => setPressedId(undefined)}
        onRegionChange={onRegionChange}
        onRegionChangeComplete={(region, { isGesture }) => {
          follow(region, width.current)
          setAreas([region])
          onRegionChangeComplete?.(region, isGesture || wasTouched.current)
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
