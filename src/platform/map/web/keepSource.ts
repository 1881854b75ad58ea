import { type Feature } from 'geojson'
import { type GeoJSONSource, type GeoJSONSourceDiff, type Map as GlMap } from 'maplibre-gl'

type Item = { id: string }
type Rules<T extends Item> = { isSame: (a: T, b: T) => boolean; toFeature: (item: T) => Feature }

/**
 * Returns the changes that turn the items of a source into the wanted ones, and updates `shown`. Null if there are
 * none: then nothing is sent to the GPU.
 */
export function findChanges<T extends Item>(
  shown: Map<string, T>,
  wanted: readonly T[],
  { isSame, toFeature }: Rules<T>,
): GeoJSONSourceDiff | null {
  const ids = new Set(wanted.map(({ id }) => id))
  const remove = [...shown.keys()].filter(id => !ids.has(id))
  const changed = wanted.filter(item => {
    const before = shown.get(item.id)
    return !before || !isSame(before, item)
  })
  if (!remove.length && !changed.length) return null
  remove.forEach(id => shown.delete(id))
  changed.forEach(item => shown.set(item.id, item))
  return { remove, add: changed.map(toFeature) }
}

/** Returns a function that sets the items of a source. It can be called before the source exists. */
export function keepSource<T extends Item>(map: GlMap, sourceId: string, rules: Rules<T>) {
  let known: GeoJSONSource | undefined
  let shown = new Map<string, T>()
  let wanted: readonly T[] = []
  const update = () => {
    // A map has no style before its first one and after its end.
    const source = map.style ? map.getSource<GeoJSONSource>(sourceId) : undefined
    if (source !== known) {
      // A new style brings a new source, which may hold an older state.
      known = source
      shown = new Map(wanted.map(item => [item.id, item]))
      source?.updateData({ removeAll: true, add: wanted.map(rules.toFeature) })
      return
    }
    const changes = source && findChanges(shown, wanted, rules)
    if (changes) source.updateData(changes)
  }
  map.on('style.load', update)
  return (items: readonly T[]) => {
    wanted = items
    update()
  }
}
