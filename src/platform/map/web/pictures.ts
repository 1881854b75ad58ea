import { type Map as GlMap } from 'maplibre-gl'

import { type MarkerLook } from '../types'
import { drawGround } from './ground'
import { paintMarker } from './markerPictures'

/** Draws pictures when the map first needs them, each look once. */
export function supplyPictures(map: GlMap) {
  map.on('styleimagemissing', ({ id }) => {
    const pixelRatio = map.getPixelRatio()
    const ground = drawGround(id, pixelRatio)
    if (ground) return void map.addImage(id, ground, { pixelRatio })
    // Other ids are images that the street map's own style lacks.
    if (!id.startsWith('{')) return
    const { image, later } = paintMarker(JSON.parse(id) as MarkerLook, pixelRatio)
    map.addImage(id, image, { pixelRatio })
    later
      ?.then(loaded => map.updateImage(id, loaded))
      // The map may be gone by now.
      .catch(() => {})
  })
}
