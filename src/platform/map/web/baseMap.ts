import { type Map as GlMap, type StyleSpecification } from 'maplibre-gl'

import { settings } from '@/settings'

import { type MapType } from '../types'
import { builtInStyle } from './builtInStyle'
import { withOverlay } from './overlay'

/**
 * Keeps a map under the markers: the street map of the settings once it has proved to load, until then and
 * whenever it can't be had the built-in one. Satellite pictures lie on the built-in map, which fills their gaps.
 */
export function keepBaseMap(map: GlMap): (mapType: MapType, isDark: boolean) => void {
  let shown: { mapType: MapType; isDark: boolean } | undefined
  let streets: StyleSpecification | undefined
  let streetsHaveLoaded = false

  const show = () => {
    if (!shown) return
    const { mapType, isDark } = shown
    const style =
      mapType === 'hybrid'
        ? builtInStyle('hybrid', settings.satelliteTilesUrl)
        : (streets ?? builtInStyle(isDark ? 'dark' : 'light'))
    map.setStyle(style, { transformStyle: (current, next) => withOverlay(next, current) })
  }

  const belongsToStreets = (sourceId: unknown) => typeof sourceId === 'string' && sourceId in (streets?.sources ?? {})

  map.on('sourcedata', event => {
    if (event.tile && belongsToStreets(event.sourceId)) streetsHaveLoaded = true
  })
  map.on('error', event => {
    const { sourceId } = event as { sourceId?: unknown }
    if (!sourceId) console.warn(event.error.message)
    if (!belongsToStreets(sourceId) || streetsHaveLoaded) return
    streets = undefined
    show()
  })

  if (settings.mapStyleUrl) {
    void fetch(settings.mapStyleUrl)
      .then(answer => (answer.ok ? answer.json() : undefined))
      .then((style: StyleSpecification | undefined) => {
        streets = style
        show()
      })
      .catch(() => {})
  }

  return (mapType, isDark) => {
    shown = { mapType, isDark }
    show()
  }
}
