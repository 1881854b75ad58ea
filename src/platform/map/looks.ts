import { type MapMarker, type MarkerLook } from './types'

const ids = new WeakMap<MarkerLook, string>()

/** Equal looks have the same id; it holds all that is needed to draw the look. */
export function lookId(look: MarkerLook): string {
  const known = ids.get(look)
  if (known) return known
  const id = JSON.stringify(look)
  ids.set(look, id)
  return id
}

export function isSameMarker(a: MapMarker, b: MapMarker): boolean {
  return (
    a === b ||
    (a.id === b.id &&
      a.latitude === b.latitude &&
      a.longitude === b.longitude &&
      a.title === b.title &&
      a.zIndex === b.zIndex &&
      lookId(a.look) === lookId(b.look))
  )
}
