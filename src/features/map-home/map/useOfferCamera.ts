import { useMemo, useRef } from 'react'

import { type EdgePadding, type MapHandle, type MapPoint } from '@/platform/map'
import { type MapBounds, type MapOffer, regionForMapBounds } from '@/features/radar'

import { publicPositionOf } from './offerMapLayer'

/** Keeps the markers clear of the bar above and the cards below. */
const AROUND_OFFERS: EdgePadding = { top: 120, right: 80, bottom: 280, left: 80 }

export function useOfferCamera() {
  const mapRef = useRef<MapHandle>(null)
  return useMemo(() => {
    const flyTo = ({ latitude, longitude }: MapPoint, latitudeDelta: number, longitudeDelta: number, ms: number) =>
      mapRef.current?.animateToRegion({ latitude, longitude, latitudeDelta, longitudeDelta }, ms)
    return {
      mapRef,
      showUser: (position: MapPoint) => flyTo(position, 0.12, 0.08, 500),
      showOffer: (offer: MapOffer) => flyTo(publicPositionOf(offer), 0.035, 0.02, 350),
      fitCameraToOffers: (offers: readonly MapOffer[]) => {
        const [first, ...others] = offers.map(publicPositionOf)
        if (first && others.length > 0) mapRef.current?.fitToPoints([first, ...others], AROUND_OFFERS)
        else if (first) flyTo(first, 0.03, 0.02, 650)
      },
      animateToMapBounds: (bounds: MapBounds) => mapRef.current?.animateToRegion(regionForMapBounds(bounds), 650),
    }
  }, [])
}
