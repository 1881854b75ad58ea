import { type Ref } from 'react'
import { type ImageRequireSource, type StyleProp, type ViewStyle } from 'react-native'

export type MapPoint = { latitude: number; longitude: number }

/** The visible part of the map, all in degrees: its centre and how far it reaches across. */
export type MapRegion = MapPoint & { latitudeDelta: number; longitudeDelta: number }

/** A tilted look at a point. Phones with Apple's maps use `altitude` (metres), all others `zoom`. */
export type MapCamera = { center: MapPoint; pitch: number; heading: number; altitude: number; zoom: number }

export type MapType = 'standard' | 'hybrid'

/** Room for the picture of a marker, in points. */
export const PICTURE_ROOM = { width: 44, height: 55 }

/** How a marker looks. Equal looks are drawn once and shared, so keep them few when there are many markers. */
export type MarkerLook =
  /**
   * `require('….png')` in its natural size, no larger than `PICTURE_ROOM`, with `@2x` and `@3x` files beside it.
   * The middle of its lower edge lies on the point, or its own middle.
   */
  | { kind: 'picture'; source: ImageRequireSource; anchor?: 'bottom' | 'center' }
  /** The classic drop-shaped pin; its tip lies on the point. */
  | { kind: 'pin'; color: string }
  /** A rounded bubble with a short text, white on `color`, centred; `selected` makes it larger and lets it glow. */
  | { kind: 'bubble'; text: string; color: string; selected?: boolean }
  /** A round dot, centred; `size` is the outer diameter in points. */
  | { kind: 'dot'; size: number; color: string; borderWidth: number; borderColor: string }

export type MapMarker = MapPoint & {
  /** Unique among the markers of one map. */
  id: string
  look: MarkerLook
  /** Shown in a small callout when the marker is pressed; also its name for screen readers. */
  title?: string
  /** Higher ones lie above lower ones; 0 by default. */
  zIndex?: number
}

/** Circles lie below all markers. */
export type MapCircle = {
  /** Unique among the circles of one map. */
  id: string
  center: MapPoint
  radiusMeters: number
  strokeColor: string
  strokeWidth: number
  fillColor: string
  zIndex?: number
}

export type EdgePadding = { top: number; right: number; bottom: number; left: number }

export type MapClustering = {
  /** Markers closer than this many points on the screen are drawn as one bubble with their number. */
  radius: number
  color: string
}

/** Camera calls. Before the map is ready, they may do nothing. */
export type MapHandle = {
  animateToRegion: (region: MapRegion, durationMs: number) => void
  animateToCamera: (camera: MapCamera, durationMs: number) => void
  /** Flies so that all points are in view, with the paddings (in points) kept free at the edges. */
  fitToPoints: (points: readonly MapPoint[], padding: EdgePadding) => void
}

/** The map never rotates by gesture and has no compass. Keep lists and handlers stable: equal ones redraw nothing. */
export type MapViewProps = {
  ref?: Ref<MapHandle>
  style?: StyleProp<ViewStyle>
  /** Where the map opens: a region, or a tilted camera. Later changes are ignored; use the handle. */
  initialView: MapRegion | MapCamera
  /**
   * Something else covers the whole map at first. Browsers then create the map later: without a GPU, drawing it would
   * freeze the rest of the page.
   */
  isCovered?: boolean
  /** Names the map for screen readers. */
  accessibilityLabel: string
  mapType?: MapType
  isDark?: boolean
  markers?: readonly MapMarker[]
  circles?: readonly MapCircle[]
  clustering?: MapClustering
  showsUserLocation?: boolean
  /** Edges covered by other things: the camera centres in what is left. */
  padding?: EdgePadding
  /** Gestures; on by default, but for tilting. */
  canPan?: boolean
  canZoom?: boolean
  canTapToZoom?: boolean
  canTilt?: boolean
  /** A still preview: no gestures at all, and touches reach what lies behind. */
  isStill?: boolean
  onMarkerPress?: (markerId: string) => void
  onSizeChange?: (size: { width: number; height: number }) => void
  /** Called repeatedly while the map moves. */
  onRegionChange?: (region: MapRegion) => void
  /** Called when the map has stopped. `byGesture` is false after camera calls. */
  onRegionChangeComplete?: (region: MapRegion, byGesture: boolean) => void
}
