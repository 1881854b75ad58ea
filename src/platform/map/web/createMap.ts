/*
 * Wraps a MapLibre map in the handle that the rest of the web map uses: setters bring in the base
 * map, markers, circles and gestures, while presses and moves go out through the callbacks in
 * `Options`. The map starts without a style, so nothing appears and no marker can be pressed until
 * `setBase` has supplied one. Camera changes made here carry `OURS`, by which the end of a move is
 * told apart from a gesture.
 */
import { AttributionControl, LngLatBounds, Map as GlMap } from 'maplibre-gl'

import { isSameMarker } from '../looks'
import { zoomForRegion } from '../projection'
import {
  type EdgePadding,
  type MapCamera,
  type MapCircle,
  type MapHandle,
  type MapMarker,
  type MapPoint,
  type MapRegion,
  type MapType,
} from '../types'
import { keepBaseMap } from './baseMap'
import { keepCallout } from './callout'
import { keepSource } from './keepSource'
import { circleFeature, markerFeature, pointFeature } from './overlay'
import { supplyPictures } from './pictures'
import { addMapStyles } from './styles'
import { watchUserPosition } from './userPosition'

type Gestures = { canPan: boolean; canZoom: boolean; canTapToZoom: boolean; canTilt: boolean }

type Options = {
  initialView: MapRegion | MapCamera
  isStill: boolean
  onPress: (markerId: string) => void
  onMove: (region: MapRegion) => void
  onRest: (region: MapRegion, byGesture: boolean) => void
}

export type WebMap = MapHandle & {
  setBase: (mapType: MapType, isDark: boolean) => void
  setMarkers: (markers: readonly MapMarker[]) => void
  setCircles: (circles: readonly MapCircle[]) => void
  setGestures: (gestures: Gestures) => void
  setPadding: (padding: EdgePadding) => void
  setLabel: (label: string) => void
  /** Draws the user's dot. Returns a function that removes it. */
  showUser: () => () => void
  /** Must be called when the size of the container has changed. */
  resize: () => void
  getRegion: () => MapRegion
  remove: () => void
}

const toLngLat = ({ latitude, longitude }: MapPoint): [number, number] => [longitude, latitude]

// `MapCamera` counts zoom levels as phones do, where the world is 256 points wide at level 0. In MapLibre it is 512.
const fromCamera = ({ center, zoom, pitch, heading }: MapCamera) => ({
  center: toLngLat(center),
  zoom: zoom - 1,
  pitch,
  bearing: heading,
})

/**
 * The zoom depends on the size of the view, so the same region gives another level on another
 * screen.
 */
const fromRegion = (region: MapRegion, view: { width: number; height: number }) => ({
  center: toLngLat(region),
  zoom: zoomForRegion(region, view),
  pitch: 0,
  bearing: 0,
})

/** Event data of all moves that aren't gestures. */
const OURS = { isOurs: true }

/**
 * When the map is tilted, the bounds enclose everything in view, so the deltas are larger than
 * from straight above.
 */
function readRegion(map: GlMap): MapRegion {
  const { lat, lng } = map.getCenter()
  const bounds = map.getBounds()
  return {
    latitude: lat,
    longitude: lng,
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  }
}

export function createMap(container: HTMLElement, options: Options): WebMap {
  const { initialView, isStill, onPress, onMove, onRest } = options
  addMapStyles()
  // A container without a size would give a zoom of minus infinity, the logarithm of 0.
  const size = { width: container.clientWidth || 400, height: container.clientHeight || 300 }
  const map = new GlMap({
    container,
    interactive: !isStill,
    attributionControl: false,
    // Hidden screens have size 0, but their map must keep its size.
    trackResize: false,
    maxPitch: 85,
    ...('pitch' in initialView ? fromCamera(initialView) : fromRegion(initialView, size)),
  })
  // Both handlers remember this when `setGestures` switches them on again. `dragRotate` isn't in
  // its list, so it stays off.
  map.touchZoomRotate.disableRotation()
  map.keyboard.disableRotation()
  map.dragRotate.disable()
  map.addControl(new AttributionControl({ compact: false }), 'bottom-left')
  supplyPictures(map)
  const callout = keepCallout(map)

  // The sea is drawn before the land, so the map stays hidden until both are there.
  map.once('load', () => container.classList.add('isDrawn'))
  // Runs for gestures and camera calls alike.
  map.on('move', () => onMove(readRegion(map)))
  // A gesture may also interrupt a flight.
  map.on('moveend', event => onRest(readRegion(map), !('isOurs' in event) || map.handlers.isActive()))
  // Layer events need a style: without one, MapLibre throws at the first move of the mouse.
  map.once('style.load', () => {
    map.on('mouseenter', 'markers', () => map.getCanvasContainer().classList.add('isOverMarker'))
    map.on('mouseleave', 'markers', () => map.getCanvasContainer().classList.remove('isOverMarker'))
    map.on('click', 'markers', ({ features }) => {
      // The topmost marker comes first; those beneath it are ignored.
      const marker = features?.[0]
      if (!marker) return
      callout.show(marker)
      onPress(marker.properties.id)
    })
  })

  const setMarkers = keepSource<MapMarker>(map, 'markers', { isSame: isSameMarker, toFeature: markerFeature })
  const setUser = keepSource<MapPoint & { id: string }>(map, 'user', {
    // Every position has the same id, so it must always count as changed, or the dot might stay
    // where it was.
    isSame: () => false,
    toFeature: user => pointFeature(user),
  })

  return {
    setBase: keepBaseMap(map),
    setMarkers: markers => {
      setMarkers(markers)
      // Needs the new list: the callout closes if its marker is gone, or moves to one that now
      // lies higher.
      callout.check(markers)
    },
    setCircles: keepSource<MapCircle>(map, 'circles', {
      // Compares the content, so circles that were built anew with equal values count as the same.
      isSame: (a, b) => a === b || JSON.stringify(a) === JSON.stringify(b),
      toFeature: circleFeature,
    }),
    setGestures: ({ canPan, canZoom, canTapToZoom, canTilt }) => {
      // The keyboard both pans and zooms, so it is on only if both are allowed.
      const switches = [
        [map.dragPan, canPan],
        [map.scrollZoom, canZoom],
        [map.touchZoomRotate, canZoom],
        [map.boxZoom, canZoom],
        [map.doubleClickZoom, canTapToZoom],
        [map.touchPitch, canTilt],
        [map.keyboard, canPan && canZoom],
      ] as const
      switches.forEach(([gesture, isOn]) => (isOn ? gesture.enable() : gesture.disable()))
    },
    // Changing the padding moves the camera, so it is marked as no gesture.
    setPadding: padding => void map.setPadding(padding, OURS),
    setLabel: label => map.getCanvas().setAttribute('aria-label', label),
    showUser: () => {
      const stop = watchUserPosition(position => setUser([{ id: 'user', ...position }]))
      // Stops watching first, so that no late position brings the dot back.
      return () => {
        stop()
        setUser([])
      }
    },
    resize: () => void map.resize(OURS),
    getRegion: () => readRegion(map),
    animateToRegion: (region, duration) => {
      // Fits the region into what the padding leaves free: with 400 points and 100 covered on the
      // right, the zoom is chosen for 300.
      const { width, height } = map.transform
      const { top = 0, right = 0, bottom = 0, left = 0 } = map.getPadding()
      map.flyTo(
        { ...fromRegion(region, { width: width - left - right, height: height - top - bottom }), duration },
        OURS,
      )
    },
    animateToCamera: (camera, duration) => void map.flyTo({ ...fromCamera(camera), duration }, OURS),
    fitToPoints: (points, padding) => {
      // Without points, the bounds would be empty and there would be nothing to fly to.
      if (!points.length) return
      const bounds = new LngLatBounds()
      points.forEach(point => bounds.extend(toLngLat(point)))
      // A single point has bounds of no size, which would fit at any zoom; `maxZoom` stops the
      // flight at 15.
      map.fitBounds(bounds, { padding, maxZoom: 15, duration: 650 }, OURS)
    },
    remove: () => map.remove(),
  }
}
