import { t } from '@/core/i18n'
import { type MapBounds } from '@/domain/search'
import { type MapRegion } from '@/platform/map'

const MIN_RADIUS_KM = 0.3
const MAX_RADIUS_KM = 10
const KM_PER_DEGREE = 111.32

/** Radius around the user's position that is shown without a search. */
export const NEARBY_OFFERS_RADIUS_KM = 25

/** Limits a radius in km to what the map can show. */
export const clampRadius = (radiusKm: number): number => Math.min(MAX_RADIUS_KM, Math.max(MIN_RADIUS_KM, radiusKm))

export const formatRadiusLabel = (radiusKm: number): string =>
  t('common.distance', { km: Math.round(radiusKm * 10) / 10 })

/** The part of the map that shows the whole circle with some room around it. */
export function regionForMapBounds({ centerLat, centerLng, radiusKm }: MapBounds): MapRegion {
  const latitudeDelta = Math.max(0.025, (radiusKm / 111) * 2.6)
  return {
    latitude: centerLat,
    longitude: centerLng,
    latitudeDelta,
    longitudeDelta: Math.max(0.02, latitudeDelta * 1.15),
  }
}

export function approxKmPerPixel(region: MapRegion, width: number, height: number): { kmPerPxAvg: number } {
  const heightKm = region.latitudeDelta * KM_PER_DEGREE
  const widthKm = region.longitudeDelta * KM_PER_DEGREE * Math.cos((region.latitude * Math.PI) / 180)
  return { kmPerPxAvg: (heightKm / Math.max(1, height) + widthKm / Math.max(1, width)) / 2 }
}
