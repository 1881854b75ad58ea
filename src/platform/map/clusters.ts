import { useCallback, useMemo, useRef, useState } from 'react'

import { projectLatitude } from './projection'
import { type MapClustering, type MapMarker, type MapRegion } from './types'

const CLUSTER_ID = 'cluster:'

export const isCluster = (marker: MapMarker) => marker.id.startsWith(CLUSTER_ID)

/**
 * Gathers markers that lie within the radius of an earlier one into a bubble with their number.
 * It works in points of the whole world's map, so panning never regroups anything.
 */
export function clusterMarkers(
  markers: readonly MapMarker[],
  { radius, color }: MapClustering,
  pointsPerDegree: number,
): MapMarker[] {
  type Group = { x: number; y: number; members: MapMarker[] }
  const cells = new Map<string, Group[]>()
  const groups: Group[] = []

  const findGroup = (x: number, y: number, column: number, row: number) => {
    for (let c = column - 1; c <= column + 1; c++) {
      for (let r = row - 1; r <= row + 1; r++) {
        const near = cells.get(`${c}:${r}`)?.find(group => Math.hypot(group.x - x, group.y - y) < radius)
        if (near) return near
      }
    }
  }

  for (const marker of markers) {
    const x = marker.longitude * pointsPerDegree
    const y = projectLatitude(marker.latitude) * pointsPerDegree
    const column = Math.floor(x / radius)
    const row = Math.floor(y / radius)
    const group = findGroup(x, y, column, row)
    if (group) {
      group.members.push(marker)
      continue
    }
    const started = { x, y, members: [marker] }
    groups.push(started)
    const cell = cells.get(`${column}:${row}`)
    if (cell) cell.push(started)
    else cells.set(`${column}:${row}`, [started])
  }

  return groups.map(({ members }) => {
    const first = members[0]!
    if (members.length === 1) return first
    return {
      id: CLUSTER_ID + first.id,
      // Where the first one lies: no two groups began closer than the radius, so bubbles never overlap.
      latitude: first.latitude,
      longitude: first.longitude,
      look: { kind: 'bubble', text: String(members.length), color },
      zIndex: Math.max(...members.map(member => member.zIndex ?? 0)),
    }
  })
}

/**
 * The markers to draw. `follow` hears where the map rests and regroups them when the zoom level has changed;
 * `regionInside` is where a pressed cluster leads.
 */
export function useClusters(markers: readonly MapMarker[], clustering: MapClustering | undefined) {
  const [pointsPerDegree, setPointsPerDegree] = useState<number>()
  const region = useRef<MapRegion>(null)

  const follow = useCallback((next: MapRegion, width: number) => {
    region.current = next
    if (width > 0) setPointsPerDegree(2 ** Math.round(Math.log2(width / next.longitudeDelta)))
  }, [])

  const regionInside = useCallback(
    (cluster: MapMarker): MapRegion => ({
      latitude: cluster.latitude,
      longitude: cluster.longitude,
      latitudeDelta: (region.current?.latitudeDelta ?? 1) / 4,
      longitudeDelta: (region.current?.longitudeDelta ?? 1) / 4,
    }),
    [],
  )

  const shown = useMemo(() => {
    if (!clustering) return markers
    return pointsPerDegree ? clusterMarkers(markers, clustering, pointsPerDegree) : []
  }, [markers, clustering, pointsPerDegree])

  return { shown, follow, regionInside }
}
