/*
 * Joins the view, the lists, the camera and the cards into one object for the map screen. The view
 * decides which listings are visible, and these feed the camera, the legal checks and the
 * handlers. The map, the selected index and the card list have to move together, so each handler
 * updates those that its gesture hasn't moved already.
 */
import { useCallback, useRef, useState } from 'react'

import { haptic } from '@/platform/haptics'

import { type CardListHandle } from './cards/OfferCardList'
import { useOfferCamera } from './map/useOfferCamera'
import { useCameraFits } from './useCameraFits'
import { type MapTabProps, useHomeView } from './useHomeView'
import { useLegalChecks } from './useLegalChecks'
import { useOfferLists } from './useOfferLists'
import { useUserLocation } from './useUserLocation'

export type RadarHomeProps = MapTabProps & {
  /** What would disturb the launch animation waits until then. */
  splashDone: boolean
}

export type RadarHome = ReturnType<typeof useRadarHome>

/** All that the map screen knows and does. Each of its two tabs has one of its own. */
export function useRadarHome({ navigation, route, splashDone }: RadarHomeProps) {
  const view = useHomeView({ navigation, route })
  const { appliedAdvancedFilters, advancedFiltersActive } = view
  const camera = useOfferCamera()
  // Each position that is found also goes to camera.showUser.
  const userLocation = useUserLocation(splashDone, camera.showUser)
  const lists = useOfferLists(view, userLocation)
  const { visibleOffers } = lists

  const cardListRef = useRef<CardListHandle>(null)
  const [selectedOfferIndex, setSelectedOfferIndex] = useState(0)

  const searchAreaBounds =
    advancedFiltersActive && appliedAdvancedFilters.locationMode === 'MAP' ? appliedAdvancedFilters.mapBounds : null

  const refocusSearchArea = () => {
    // Listings decide where the camera goes. The searched area counts only when the list is empty,
    // and with neither the camera stays where it is.
    if (visibleOffers.length > 0) camera.fitCameraToOffers(visibleOffers)
    else if (searchAreaBounds) camera.animateToMapBounds(searchAreaBounds)
  }

  useCameraFits({
    view,
    visibleOffers,
    // Called after a delay, but through useEffectEvent, so it works with the visibleOffers of the
    // latest render and not with those from when the wait began.
    showFromStart: () => {
      refocusSearchArea()
      setSelectedOfferIndex(0)
      cardListRef.current?.scrollToIndex(0)
    },
  })

  const focusOffer = useCallback(
    (index: number) => {
      const offer = visibleOffers[index]
      // The list may have shrunk since the index was taken: 5 in a list of three finds nothing,
      // and camera and selection stay.
      if (!offer) return
      camera.showOffer(offer)
      setSelectedOfferIndex(index)
    },
    [visibleOffers, camera],
  )

  const pressMarker = useCallback(
    (markerId: string) => {
      // Markers carry their id as text, so 12 has to become '12' before the two can be equal.
      const index = visibleOffers.findIndex(({ id }) => String(id) === markerId)
      if (index < 0) return
      haptic('selection')
      focusOffer(index)
      // focusOffer leaves the cards alone, so a press on the map has to bring them along.
      cardListRef.current?.scrollToIndex(index)
    },
    [visibleOffers, focusOffer],
  )

  const openOffer = useCallback(
    (index: number) => {
      const offer = visibleOffers[index]
      if (!offer) return
      haptic('selection')
      focusOffer(index)
      // The id comes last so that it replaces the one in raw.
      navigation.navigate('OfferDetail', { offer: { ...offer.raw, id: offer.id } })
    },
    [visibleOffers, focusOffer, navigation],
  )

  return {
    ...view,
    ...lists,
    userLocation,
    legalVerifiedById: useLegalChecks(visibleOffers),
    mapRef: camera.mapRef,
    cardListRef,
    selectedOfferIndex,
    searchAreaBounds,
    focusOffer,
    pressMarker,
    openOffer,
  }
}
