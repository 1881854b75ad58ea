import { clusterMarkers, isCluster } from './clusters'
import { type MapMarker } from './types'

const marker = (id: string, latitude: number, longitude: number, zIndex?: number): MapMarker => ({
  id,
  latitude,
  longitude,
  zIndex,
  look: { kind: 'pin', color: '#0A84FF' },
})

// At this scale a radius of 45 points reaches over 0.045 degrees of longitude.
const cluster = (markers: MapMarker[], pointsPerDegree = 1000) =>
  clusterMarkers(markers, { radius: 45, color: '#34C759' }, pointsPerDegree)

it('gathers near markers into a bubble with their number and leaves the others alone', () => {
  const alone = marker('c', 52, 21.2)
  const shown = cluster([marker('a', 52, 21), alone, marker('b', 52, 21.04, 5), marker('d', 52.02, 21.01)])
  expect(shown).toEqual([
    {
      id: 'cluster:a',
      latitude: 52,
      longitude: 21,
      zIndex: 5,
      look: { kind: 'bubble', text: '3', color: '#34C759' },
    },
    alone,
  ])
  expect(shown.map(isCluster)).toEqual([true, false])
})

it('takes the groups apart when the map is closer, also across the grid and the equator', () => {
  const pair = [marker('a', 0.001, 0.001), marker('b', -0.001, -0.001)]
  expect(cluster(pair)).toHaveLength(1)
  expect(cluster(pair, 64_000)).toEqual(pair)
})
