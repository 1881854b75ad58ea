import { type MapMarker, type MarkerLook } from './types'

const ids = new WeakMap<MarkerLook, string>()

/** Equal looks have the same id. The web map draws the look from its id alone. */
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

export const levelOf = ({ zIndex = 0 }: MapMarker) => zIndex

/** Returns the marker whose title is shown: the pressed one, or one that a selection has raised above it since. */
export function titledMarker(markers: readonly MapMarker[], pressedId: string | undefined): MapMarker | undefined {
  const pressed = markers.find(({ id }) => id === pressedId)
  return (
    pressed && markers.reduce((highest, marker) => (levelOf(marker) > levelOf(highest) ? marker : highest), pressed)
  )
}
