/*
 * Tests that grouping depends on the zoom level and returns single markers as the same objects.
 */
import { clusterMarkers, isCluster } from './clusters'
import { type MapMarker } from './types'

const marker = (id: string, latitude: number, longitude: number): MapMarker => ({
  id,
  latitude,
  longitude,
  look: { kind: 'pin', color: '#0A84FF' },
})

test('clusters nearby markers into a bubble with their count, unless the map is zoomed in', () => {
  const markers = [marker('a', 52, 21), marker('b', 52, 21.04), marker('c', 52.02, 21.01), marker('alone', 52, 23)]
  // Supercluster's world is 512 units wide at zoom 0 and doubles with each level. At zoom 8, 0.04
  // degrees are about 15 units, within the radius of 45; at zoom 14 about 930.
  const atZoom = clusterMarkers(markers, { radius: 45, color: '#34C759' })
  const [bubble, alone] = atZoom(8).sort((a, b) => a.longitude - b.longitude)
  expect(bubble).toMatchObject({ look: { kind: 'bubble', text: '3', color: '#34C759' } })
  expect([bubble, alone].map(shown => shown && isCluster(shown))).toEqual([true, false])
  expect(alone).toBe(markers[3])
  expect(new Set(atZoom(14))).toEqual(new Set(markers))
})
