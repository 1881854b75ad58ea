import { useEffect } from 'react'

import { useOnFocus, useScreenFocus } from '@/core/hooks'
import { findNewMatches, useRadarStore } from '@/features/radar'

import { useHomeStore } from './homeStore'

/** Marks the radar's matches as seen while the map is open. New ones stay highlighted until the next visit. */
export function useMatchesSeen() {
  const store = useHomeStore()
  const isFocused = useScreenFocus()
  const matchIds = useRadarStore(state => state.matchIds)
  const isKnown = useRadarStore(state => state.seenMatchIds !== null)
  useOnFocus(() => store.setState({ newMatchIds: [] }))
  useEffect(() => {
    if (!isKnown || !isFocused) return
    const radar = useRadarStore.getState()
    const found = findNewMatches(radar)
    if (found.length === 0) return
    store.setState(({ newMatchIds }) => ({ newMatchIds: [...newMatchIds, ...found] }))
    radar.markMatchesSeen()
  }, [isKnown, isFocused, matchIds, store])
}
