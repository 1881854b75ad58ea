import { type Map as GlMap, type StyleSpecification } from 'maplibre-gl'

import { settings } from '@/settings'

import { type MapType } from '../types'
import { builtInStyle } from './builtInStyle'
import { withOverlay } from './overlay'

/** The built-in map, with those roads and images of the street map on top that have loaded. */
const trial = (streets: StyleSpecification, builtIn: StyleSpecification): StyleSpecification => ({
  ...builtIn,
  sources: { ...streets.sources, ...builtIn.sources },
  layers: [...builtIn.layers, ...streets.layers.filter(({ type }) => type === 'raster' || type === 'line')],
})

/**
 * Sets the map below the markers: the street map from the settings once its first tile has loaded, until then the
 * built-in one. Satellite images also lie on the built-in map, so that the page is never blank offline.
 */
export function keepBaseMap(map: GlMap): (mapType: MapType, isDark: boolean) => void {
  let shown: { mapType: MapType; isDark: boolean } | undefined
  let streets: StyleSpecification | undefined
  let streetsArrive = false
  let hasStyle = false

  const chooseStyle = (mapType: MapType, isDark: boolean) => {
    if (mapType === 'hybrid') return builtInStyle('hybrid', settings.satelliteTilesUrl)
    if (streets && streetsArrive) return streets
    const builtIn = builtInStyle(isDark ? 'dark' : 'light')
    return streets ? trial(streets, builtIn) : builtIn
  }
  const show = () => {
    if (!shown) return
    map.setStyle(chooseStyle(shown.mapType, shown.isDark), {
      // Only a style that has loaded can be changed in place.
      diff: hasStyle,
      transformStyle: (current, next) => withOverlay(next, current),
    })
  }

  map.on('style.load', () => {
    hasStyle = true
  })
  map.on('sourcedata', ({ tile, sourceId }) => {
    if (streetsArrive || !tile || !streets || !(sourceId in streets.sources)) return
    streetsArrive = true
    show()
  })
  // Missing tiles are normal, such as offline. Other errors are mistakes in a style.
  map.on('error', event => {
    if (!('tile' in event)) console.warn(event.error.message)
  })

  if (settings.mapStyleUrl) {
    void fetch(settings.mapStyleUrl)
      .then(answer => (answer.ok ? answer.json() : undefined))
      .then((style: StyleSpecification | undefined) => {
        streets = style
        if (streets) show()
      })
      .catch(() => {})
  }

  return (mapType, isDark) => {
    shown = { mapType, isDark }
    show()
  }
}
