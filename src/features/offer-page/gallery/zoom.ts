// Where a photo stands under the fingers. All of this runs on the UI thread.

const MAX_SCALE = 4
/** What a double tap enlarges to. */
export const TAP_SCALE = 2.5

export type Place = { scale: number; x: number; y: number }
export type Size = { width: number; height: number }
type Point = { x: number; y: number }

export function clamp(value: number, min: number, max: number): number {
  'worklet'
  return Math.min(max, Math.max(min, value))
}

/** An enlarged photo fills the screen: no edge of it can be drawn inside. */
export function keepInside({ scale, x, y }: Place, { width, height }: Size): Place {
  'worklet'
  const [freeX, freeY] = [(width * (scale - 1)) / 2, (height * (scale - 1)) / 2]
  return { scale, x: clamp(x, -freeX, freeX), y: clamp(y, -freeY, freeY) }
}

/** Another size, while the spot of the photo under the point stays there. */
export function zoomAt(point: Point, scale: number, from: Place, size: Size): Place {
  'worklet'
  const next = clamp(scale, 1, MAX_SCALE)
  // From the middle, where the photo grows from.
  const [dx, dy] = [point.x - size.width / 2, point.y - size.height / 2]
  const growth = next / from.scale
  return keepInside({ scale: next, x: dx - (dx - from.x) * growth, y: dy - (dy - from.y) * growth }, size)
}

type LettingGo = { moved: number; velocity: number; index: number; count: number; width: number }

/** Which photo comes to rest after a swipe: the next one at most. */
export function photoAfterSwipe({ moved, velocity, index, count, width }: LettingGo): number {
  'worklet'
  const isFlick = Math.abs(velocity) > 500 && velocity * moved > 0
  const step = isFlick || Math.abs(moved) > width / 3 ? -Math.sign(moved) : 0
  return clamp(index + step, 0, count - 1)
}
