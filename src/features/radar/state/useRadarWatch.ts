/*
 * Keeps the radar's matches up to date. The hook starts the restoring of the calibration and of
 * the seen matches, filters the catalogue by the applied calibration and by the draft, and copies
 * both results into the store through effects. Once everything needed has loaded, it also prunes
 * the seen matches and passes that readiness on to the summary.
 */
import { useDeferredValue, useEffect, useMemo } from 'react'

import { shareListIfSame } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { useCatalogue, useMarket } from '@/data/catalogue'
import { type MapListing } from '@/domain/listing'
import { appState } from '@/platform/appState'

import { useRadarSummary } from '../summary/useRadarSummary'
import { type Calibration, prepareMatch } from './calibration'
import { useRadarStore } from './radarStore'
import { useRestoredCalibration } from './restore'

const RELOAD_MS = 30_000
/**
 * One shared empty list, so that having no market gives the same reference on each render.
 */
const none: readonly number[] = []

/**
 * Polls the catalogue while the radar is on, and writes the matches into the radar's store. Runs once for the whole
 * app, because the map screen is in two tabs.
 */
export function useRadarWatch() {
  useRestoredCalibration()
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const isRestored = useRadarStore(state => state.isRestored)
  const applied = useRadarStore(state => state.applied)
  const draft = useRadarStore(state => state.draft)
  const isSeenKnown = useRadarStore(state => state.seenMatchIds !== null)
  const { data, refetch } = useCatalogue({ during: 'mounted', refetchInterval: isRadarActive && RELOAD_MS })
  const catalogue = useDeferredValue(data)
  const { othersOnMap } = useMarket(catalogue)

  // Null while the radar is off or the calibration isn't restored, which empties both match lists.
  const market = isRadarActive && isRestored ? othersOnMap : null
  const matchIds = useMemo(() => findMatches(market, applied), [market, applied])
  const draftMatchIds = useMemo(() => draft && findMatches(market, draft), [market, draft])
  // A draft that matches nothing gives an empty list, which `??` keeps. The applied matches are
  // shown just when there is no draft.
  const shownMatchIds = draftMatchIds ?? matchIds

  useEffect(() => {
    void useRadarStore.getState().restoreSeenMatches()
  }, [])

  useEffect(() => {
    if (!isRadarActive) return
    return appState.onChange(status => {
      if (status === 'active') void refetch()
    })
  }, [isRadarActive, refetch])

  // Before the catalogue has loaded there are no matches, and pruning would forget all seen ones.
  const isReady = catalogue !== undefined && isRestored

  useEffect(() => {
    useRadarStore.setState(state => ({
      matchIds: shareListIfSame(state.matchIds, matchIds),
      shownMatchIds: shareListIfSame(state.shownMatchIds, shownMatchIds),
    }))
  }, [matchIds, shownMatchIds])

  // Must stay below the effect that writes `matchIds`: effects run in order, and pruning reads the
  // matches from the store. In the other order it would compare with the previous list. A
  // catalogue reload alone doesn't prune, as `matchIds` isn't a dependency.
  useEffect(() => {
    if (isReady && isSeenKnown && isRadarActive) useRadarStore.getState().pruneSeenMatches()
  }, [isReady, isSeenKnown, isRadarActive, applied])

  useRadarSummary(isReady)
}

const findMatches = (market: readonly MapListing[] | null, calibration: Calibration): readonly number[] =>
  market ? market.filter(prepareMatch(calibration)).map(({ id }) => id) : none
