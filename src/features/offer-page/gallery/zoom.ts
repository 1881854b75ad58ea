// Position and zoom of a photo, computed on the UI thread.

const MAX_SCALE = 4
/** The zoom after a double tap. */
export const TAP_SCALE = 2.5

export type Place = { scale: number; x: number; y: number }
export type Size = { width: number; height: number }
type Point = { x: number; y: number }

export function clamp(value: number, min: number, max: number): number {
  'worklet'
  return Math.min(max, Math.max(min, value))
}

/** The size of a photo without zoom; the whole screen until the photo's own size is known. */
export function fitInto(screen: Size, photo: Size | undefined): Size {
  if (!photo?.width || !photo.height) return screen
  const share = Math.min(screen.width / photo.width, screen.height / photo.height)
  return { width: photo.width * share, height: photo.height * share }
}

/** Keeps the edges of a zoomed photo from being dragged into the screen. */
export function keepInside({ scale, x, y }: Place, screen: Size, photo: Size): Place {
  'worklet'
  const freeX = Math.max(0, (photo.width * scale - screen.width) / 2)
  const freeY = Math.max(0, (photo.height * scale - screen.height) / 2)
  return { scale, x: clamp(x, -freeX, freeX), y: clamp(y, -freeY, freeY) }
}

/** Zooms to `scale`, while the spot of the photo under `point` stays there. */
export function zoomAt(point: Point, scale: number, from: Place, screen: Size, photo: Size): Place {
  'worklet'
  const next = clamp(scale, 1, MAX_SCALE)
  // Relative to the centre, from which the photo is scaled.
  const [dx, dy] = [point.x - screen.width / 2, point.y - screen.height / 2]
  const growth = next / from.scale
  return keepInside({ scale: next, x: dx - (dx - from.x) * growth, y: dy - (dy - from.y) * growth }, screen, photo)
}

type LettingGo = { moved: number; velocity: number; index: number; count: number; width: number }

/** Index of the photo after a swipe, which moves by one at most. */
export function photoAfterSwipe({ moved, velocity, index, count, width }: LettingGo): number {
  'worklet'
  const isFlick = Math.abs(velocity) > 500 && velocity * moved > 0
  const step = isFlick || Math.abs(moved) > width / 3 ? -Math.sign(moved) : 0
  return clamp(index + step, 0, count - 1)
}
