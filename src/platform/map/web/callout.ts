import { type Point } from 'geojson'
import { type Map as GlMap, type MapGeoJSONFeature, Popup } from 'maplibre-gl'

import { type MapMarker } from '../types'

/** The one small label that shows a pressed marker's title, until something else is pressed. */
export function keepCallout(map: GlMap) {
  let shownId: string | undefined
  let popup: Popup | undefined

  return {
    show: ({ properties, geometry }: MapGeoJSONFeature) => {
      const { id, title, anchor, look } = properties
      if (!title) return
      const height = map.getImage(look).data.height / map.getPixelRatio()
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
    },
    /** The marker may have been filtered away under its callout. */
    check: (markers: readonly MapMarker[]) => {
      if (popup?.isOpen() && !markers.some(({ id }) => id === shownId)) popup.remove()
    },
  }
}
