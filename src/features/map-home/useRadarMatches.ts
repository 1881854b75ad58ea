import { useEffect, useMemo } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { readId } from '@/domain/listing'
import { type MapOffer, matchesRadarCalibration, useRadarStore } from '@/features/radar'

const none: readonly MapOffer[] = []

/** What fits the calibration while the radar is on; the radar's store hears of it, and of what the user has seen. */
export function useRadarMatches(otherOffers: readonly MapOffer[], hasCatalogue: boolean): readonly MapOffer[] {
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const filters = useRadarStore(state => state.filters)
  const mapBounds = useRadarStore(state => state.mapBounds)
  const isSeenKnown = useRadarStore(state => state.seenMatchIds !== null)
  const isFocused = useScreenFocus()

  const radarMatches = useMemo(
    () => (isRadarActive ? otherOffers.filter(offer => matchesRadarCalibration(offer, filters, mapBounds)) : none),
    [isRadarActive, otherOffers, filters, mapBounds],
  )

  useEffect(() => {
    void useRadarStore.getState().restoreSeenMatches()
  }, [])

  // Without a catalogue there are no matches yet, which says nothing about those of the last run.
  const isReady = hasCatalogue && isSeenKnown

  useEffect(() => {
    if (hasCatalogue)
      useRadarStore.setState({ matchIds: radarMatches.map(({ id }) => readId(id)).filter(id => id !== null) })
  }, [hasCatalogue, radarMatches])

  useEffect(() => {
    if (isReady && isRadarActive) useRadarStore.getState().pruneSeenMatches()
  }, [isReady, isRadarActive, filters, mapBounds])

  useEffect(() => {
    if (isReady && isFocused) useRadarStore.getState().markMatchesSeen()
  }, [isReady, isFocused, radarMatches])

  return radarMatches
}
