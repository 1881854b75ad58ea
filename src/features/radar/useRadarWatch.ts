import { useEffect, useMemo } from 'react'

import { keepSameList } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { useCatalogue, useMarket } from '@/data/catalogue'
import { type MapListing } from '@/domain/listing'

import { prepareCalibration } from './match'
import { useRadarStore } from './radarStore'

const RELOAD_MS = 30_000
const none: readonly MapListing[] = []

/**
 * Watches the market for the whole app, whichever page is open: while the radar is on, the catalogue is kept fresh and
 * what fits the calibration stands in the radar's store. The map screen stands in two tabs, which must not take turns.
 */
export function useRadarWatch() {
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const filters = useRadarStore(state => state.filters)
  const mapBounds = useRadarStore(state => state.mapBounds)
  const isSeenKnown = useRadarStore(state => state.seenMatchIds !== null)
  const { data: catalogue } = useCatalogue({ during: 'mounted', everyMs: isRadarActive && RELOAD_MS })
  const { othersOnMap } = useMarket(catalogue)

  const matches = useMemo(
    () => (isRadarActive ? othersOnMap.filter(prepareCalibration(filters, mapBounds)) : none),
    [isRadarActive, othersOnMap, filters, mapBounds],
  )

  useEffect(() => {
    void useRadarStore.getState().restoreSeenMatches()
  }, [])

  // Without a catalogue there are no matches yet, which says nothing about those of the last run.
  const hasCatalogue = catalogue !== undefined

  useEffect(() => {
    if (!hasCatalogue) return
    const matchIds = matches.map(({ id }) => id)
    useRadarStore.setState(state => ({ matchIds: keepSameList(state.matchIds, matchIds) }))
  }, [hasCatalogue, matches])

  useEffect(() => {
    if (hasCatalogue && isSeenKnown && isRadarActive) useRadarStore.getState().pruneSeenMatches()
  }, [hasCatalogue, isSeenKnown, isRadarActive, filters, mapBounds])
}
