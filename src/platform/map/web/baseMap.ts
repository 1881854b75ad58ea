import { type Map as GlMap, type StyleSpecification } from 'maplibre-gl'

import { settings } from '@/settings'

import { type MapType } from '../types'
import { builtInStyle } from './builtInStyle'
import { withOverlay } from './overlay'

/** The built-in map with the street map's roads and pictures on top, as far as they arrive. */
const trial = (streets: StyleSpecification, builtIn: StyleSpecification): StyleSpecification => ({
  ...builtIn,
  sources: { ...streets.sources, ...builtIn.sources },
  layers: [...builtIn.layers, ...streets.layers.filter(({ type }) => type === 'raster' || type === 'line')],
})

/**
 * Keeps a map under the markers: the street map of the settings once a piece of it has arrived, until then the
 * built-in one. Satellite pictures lie on the built-in map too, so a page without network is never blank.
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
  // Tiles that can't be had are no news; all else is a mistake in a style.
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
