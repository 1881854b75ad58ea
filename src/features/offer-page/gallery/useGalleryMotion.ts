import { useMemo, useState } from 'react'
import { Gesture } from 'react-native-gesture-handler'
import { type SharedValue, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { clamp, fitInto, keepInside, photoAfterSwipe, type Place, type Size, TAP_SCALE, zoomAt } from './zoom'

const WHOLE: Place = { scale: 1, x: 0, y: 0 }
const settle = { damping: 26, stiffness: 240, mass: 0.8 }
/** Dragged down further than this, the gallery closes. In points. */
const CLOSING_DISTANCE = 120

/** Null until the direction of the drag is clear. */
type Drag = 'photo' | 'strip' | 'close' | null

type GalleryMotionOptions = { startIndex: number; count: number; size: Size; onClose: () => void }

export type GalleryMotion = {
  /** Index of the current photo; a fraction between two photos. */
  strip: SharedValue<number>
  /** Position and zoom of the current photo. */
  place: SharedValue<Place>
  /** How far the gallery is dragged down. */
  drop: SharedValue<number>
}

/** The gestures of the gallery: swiping to another photo, zooming, and dragging down to close. */
export function useGalleryMotion({ startIndex, count, size, onClose }: GalleryMotionOptions) {
  const [index, setIndex] = useState(startIndex)
  const [photoSizes, setPhotoSizes] = useState<Record<number, Size>>({})
  const photoSize = photoSizes[index]
  const strip = useSharedValue(startIndex)
  const place = useSharedValue(WHOLE)
  const drop = useSharedValue(0)
  const begin = useSharedValue({ drag: null as Drag, place: WHOLE, x: 0, y: 0 })

  const gesture = useMemo(() => {
    const photo = fitInto(size, photoSize)
    const goTo = (next: number) => {
      'worklet'
      if (next !== index) {
        place.set(WHOLE)
        scheduleOnRN(setIndex, next)
      }
      strip.set(withSpring(next, settle))
    }
    const pan = Gesture.Pan()
      .minDistance(8)
      .maxPointers(1)
      .onStart(() => {
        begin.set({ drag: place.get().scale > 1 ? 'photo' : null, place: place.get(), x: 0, y: 0 })
      })
      .onUpdate(({ translationX, translationY }) => {
        const { drag, place: from } = begin.get()
        if (drag === null) {
          const [across, down] = [Math.abs(translationX), Math.abs(translationY)]
          if (across !== down) begin.set({ ...begin.get(), drag: across > down ? 'strip' : 'close' })
        } else if (drag === 'photo') {
          const { scale } = place.get()
          place.set(keepInside({ scale, x: from.x + translationX, y: from.y + translationY }, size, photo))
        } else if (drag === 'strip') {
          const wanted = index - translationX / size.width
          const inside = clamp(wanted, 0, count - 1)
          // The first and the last photo resist further swiping.
          strip.set(inside + (wanted - inside) * 0.3)
        } else {
          drop.set(Math.max(0, translationY))
        }
      })
      .onEnd(({ translationX, translationY, velocityX, velocityY }) => {
        const { drag } = begin.get()
        if (drag === 'strip') {
          goTo(photoAfterSwipe({ moved: translationX, velocity: velocityX, index, count, width: size.width }))
        } else if (drag === 'close') {
          const isClosing = translationY > CLOSING_DISTANCE || (translationY > 20 && velocityY > 800)
          if (isClosing) scheduleOnRN(onClose)
          else drop.set(withSpring(0, settle))
        }
      })

    const pinch = Gesture.Pinch()
      .onStart(({ focalX, focalY }) => {
        begin.set({ drag: 'photo', place: place.get(), x: focalX, y: focalY })
      })
      .onUpdate(({ scale, focalX, focalY }) => {
        const { place: from, ...fingers } = begin.get()
        const next = zoomAt(fingers, from.scale * scale, from, size, photo)
        // The photo also follows the two fingers.
        place.set(keepInside({ ...next, x: next.x + focalX - fingers.x, y: next.y + focalY - fingers.y }, size, photo))
      })

    const doubleTap = Gesture.Tap()
      .numberOfTaps(2)
      .onEnd(point => {
        const from = place.get()
        place.set(withTiming(from.scale > 1 ? WHOLE : zoomAt(point, TAP_SCALE, from, size, photo), { duration: 220 }))
      })
    return Gesture.Simultaneous(pan, pinch, doubleTap)
  }, [index, count, size, photoSize, onClose, strip, place, drop, begin])

  const step = (by: 1 | -1) => {
    const next = clamp(index + by, 0, count - 1)
    place.set(WHOLE)
    strip.set(withSpring(next, settle))
    setIndex(next)
  }
  const noteSize = (at: number, photo: Size) => setPhotoSizes(known => ({ ...known, [at]: photo }))
  return { index, step, noteSize, gesture, motion: { strip, place, drop } satisfies GalleryMotion }
}
