import { useEffect, useEffectEvent } from 'react'

import { useAuthStore } from '@/core/session'
import { sumUnread, useDeals } from '@/data/deals'
import { appState } from '@/platform/appState'

import { findNewMatches, useRadarStore } from '../state/radarStore'
import { syncRadarLiveActivity } from './radarLiveActivity'
import { buildRadarLiveActivitySnapshot } from './snapshot'

const RENEWAL_MS = 30_000

/** Debounce: new matches may be marked as seen a moment later. */
const SETTLE_MS = 300

/** Keeps the sticky summary up to date. `isReady`: calibration and catalogue have loaded. */
export function useRadarSummary(isReady: boolean) {
  const isOn = useAuthStore(state => state.isRadarActive) && isReady
  const applied = useRadarStore(state => state.applied)
  const activeMatchesCount = useRadarStore(state => state.matchIds.length)
  const newMatchesCount = useRadarStore(state => findNewMatches(state).length)
  const unreadDealroomMessagesCount = sumUnread(useDeals({ enabled: false }).data)

  const post = useEffectEvent((options?: { force: boolean }) => {
    const counts = { activeMatchesCount, newMatchesCount, unreadDealroomMessagesCount }
    void syncRadarLiveActivity(buildRadarLiveActivitySnapshot(applied, counts), options)
  })

  useEffect(() => {
    if (!isOn) return
    const timer = setTimeout(() => post({ force: true }), SETTLE_MS)
    return () => clearTimeout(timer)
  }, [isOn, applied])

  useEffect(() => {
    if (!isOn) return
    const timer = setTimeout(() => post(), SETTLE_MS)
    return () => clearTimeout(timer)
  }, [isOn, activeMatchesCount, newMatchesCount, unreadDealroomMessagesCount])

  useEffect(() => {
    if (!isOn) return
    const timer = setInterval(() => {
      if (appState.current() === 'active') post()
    }, RENEWAL_MS)
    const stopFollowing = appState.onChange(() => post())
    return () => {
      clearInterval(timer)
      stopFollowing()
    }
  }, [isOn])
}
