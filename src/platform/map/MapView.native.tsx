import { useCallback, useImperativeHandle, useRef } from 'react'
import { View } from 'react-native'
import NativeMap, { Circle } from 'react-native-maps'

import { isCluster, useClusters } from './clusters'
import { MarkerView } from './MarkerView'
import { type MapCircle, type MapMarker, type MapViewProps } from './types'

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

  const fly = useCallback((start: (map: NativeMap) => void) => {
    wasTouched.current = false
    if (map.current) start(map.current)
  }, [])

  useImperativeHandle(
    ref,
    () => ({
      animateToRegion: (region, durationMs) => fly(native => native.animateToRegion(region, durationMs)),
      animateToCamera: (camera, durationMs) => fly(native => native.animateCamera(camera, { duration: durationMs })),
      fitToPoints: (points, edgePadding) =>
        fly(native => native.fitToCoordinates([...points], { edgePadding, animated: true })),
    }),
    [fly],
  )

  const press = useCallback(
    (marker: MapMarker) => {
      if (isCluster(marker)) fly(native => native.animateToRegion(regionInside(marker), 350))
      else onMarkerPress?.(marker.id)
    },
    [fly, regionInside, onMarkerPress],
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
        onRegionChange={onRegionChange}
        onRegionChangeComplete={(region, { isGesture }) => {
          follow(region, width.current)
          onRegionChangeComplete?.(region, isGesture || wasTouched.current)
          wasTouched.current = false
        }}
      >
        {circles.map(circle => (
          <Circle
            key={circle.id}
            center={circle.center}
            radius={circle.radiusMeters}
            strokeColor={circle.strokeColor}
            strokeWidth={circle.strokeWidth}
            fillColor={circle.fillColor}
            zIndex={circle.zIndex}
          />
        ))}
        {shown.map(marker => (
          <MarkerView key={marker.id} marker={marker} onPress={press} />
        ))}
      </NativeMap>
    </View>
  )
}
