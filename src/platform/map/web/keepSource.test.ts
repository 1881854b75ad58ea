/*
 * Passes one marker list after another to `findChanges` with the same `shown` map, so what each
 * call returns depends on the calls before it.
 */
import { isSameMarker } from '../looks'
import { type MapMarker } from '../types'
import { findChanges } from './keepSource'
import { markerFeature } from './overlay'

const marker = (id: string, color = '#0A84FF'): MapMarker => ({
  id,
  latitude: 52,
  longitude: 21,
  title: '450k',
  look: { kind: 'pin', color },
})

test('sends only new, changed and removed markers to the map', () => {
  const shown = new Map<string, MapMarker>()
  const change = (...markers: MapMarker[]) =>
    findChanges(shown, markers, { isSame: isSameMarker, toFeature: markerFeature })

  expect(change(marker('a'), marker('b'), marker('c'))?.add).toHaveLength(3)
  expect(change(marker('a'), marker('b'), marker('c'))).toBeNull()

  const changes = change(marker('a'), marker('b', '#10b981'))
  expect(changes).toEqual({ remove: ['c'], add: [markerFeature(marker('b', '#10b981'))] })
  // Items are matched by id, so the same markers in another order count as no change.
  expect(change(marker('b', '#10b981'), marker('a'))).toBeNull()
})
