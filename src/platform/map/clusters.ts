import { useCallback, useMemo, useRef, useState } from 'react'
import Supercluster from 'supercluster'

import { type MapClustering, type MapMarker, type MapRegion } from './types'

const CLUSTER_ID = 'cluster:'
const WORLD: [number, number, number, number] = [-180, -90, 180, 90]

export const isCluster = (marker: MapMarker) => marker.id.startsWith(CLUSTER_ID)

/** Returns a function for the markers at a zoom level: those close to each other become a bubble with their number. */
export function clusterMarkers(markers: readonly MapMarker[], { radius, color }: MapClustering) {
  const index = new Supercluster<MapMarker>({ radius }).load(
    markers.map(marker => ({
      type: 'Feature',
      properties: marker,
      geometry: { type: 'Point', coordinates: [marker.longitude, marker.latitude] },
    })),
  )
  return (zoom: number) =>
    index.getClusters(WORLD, zoom).map(({ properties, geometry }): MapMarker => {
      if (!('cluster_id' in properties)) return properties
      const [longitude = 0, latitude = 0] = geometry.coordinates
      const look = { kind: 'bubble', text: String(properties.point_count), color } as const
      return { id: CLUSTER_ID + properties.cluster_id, latitude, longitude, look }
    })
}

/**
 * Returns the markers to draw. `follow` must be called when the map has stopped, and groups them again for a new zoom
 * level. `regionInside` returns the region to show after a press on a cluster.
 */
export function useClusters(markers: readonly MapMarker[], clustering: MapClustering | undefined) {
  const [zoom, setZoom] = useState<number>()
  const region = useRef<MapRegion>(null)

  const follow = useCallback((next: MapRegion, width: number) => {
    region.current = next
    if (width > 0) setZoom(Math.round(Math.log2((width / next.longitudeDelta) * (360 / 512))))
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

  const clusters = useMemo(() => clustering && clusterMarkers(markers, clustering), [markers, clustering])
  const shown = useMemo(
    () => (!clusters ? markers : zoom === undefined ? [] : clusters(zoom)),
    [clusters, markers, zoom],
  )

  return { shown, follow, regionInside }
}
