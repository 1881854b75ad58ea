import { type Feature, type Point } from 'geojson'
import { type Map as GlMap, Popup } from 'maplibre-gl'

import { titledMarker } from '../looks'
import { type MapMarker } from '../types'
import { markerFeature } from './overlay'

/** The one small label that shows a pressed marker's title, until something else than a marker is pressed. */
export function keepCallout(map: GlMap) {
  let shownId: string | undefined
  let popup: Popup | undefined

  const show = ({ properties, geometry }: Pick<Feature, 'properties' | 'geometry'>) => {
    const { id, title, anchor, look } = properties ?? {}
    popup?.remove()
    if (!title) return
    const height = (map.getImage(look)?.data.height ?? 0) / map.getPixelRatio()
    popup = new Popup({
      closeButton: false,
      focusAfterOpen: false,
      anchor: 'bottom',
      // Leaves room for a marker that grows when it is selected.
      offset: (anchor === 'bottom' ? height : height / 2) * 1.4,
    })
      .setLngLat((geometry as Point).coordinates as [number, number])
      .setText(title)
      .addTo(map)
    shownId = id
  }

  return {
    show,
    /** Closes or moves the callout if its marker was filtered out, or another one is selected. */
    check: (markers: readonly MapMarker[]) => {
      if (!popup?.isOpen()) return
      const titled = titledMarker(markers, shownId)
      if (!titled) popup.remove()
      else if (titled.id !== shownId) show(markerFeature(titled))
    },
  }
}
