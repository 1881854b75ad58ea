import { useEffect, useEffectEvent, useRef } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { useRadarStore } from '@/features/radar'
import { haptic } from '@/platform/haptics'

import { searchAreaOf } from '../map/searchArea'
import { type Camera } from './camera'
import { type HomeListings } from './homeListings'
import { useHome, useHomeStore } from './homeStore'

const DELAY_MS = 160

/** Moves the map to each newly opened list once it has loaded, and to the matches when they change. */
export function useShowList({ view, visible, isLooking }: HomeListings, camera: Camera) {
  const store = useHomeStore()
  const listsShown = useHome(state => state.listsShown)
  const matchIds = useRadarStore(state => state.shownMatchIds)
  const isFocused = useScreenFocus()
  const shown = useRef(0)
  const matchesShown = useRef<readonly number[]>(null)

  const read = useEffectEvent(() => {
    return { listings: visible, area: searchAreaOf(store.getState().search) }
  })

  // An empty favorites view waits for its first listings.
  const mayBeEmpty = !isLooking && (view === 'MARKET' || view === 'MATCHES')
  const isReady = isFocused && (visible.length > 0 || mayBeEmpty)
  useEffect(() => {
    if (!isReady || shown.current === listsShown) return
    shown.current = listsShown
    camera.showListSoon(DELAY_MS, () => read())
  }, [isReady, listsShown, camera])

  // Compares ids, because a new position of the user only changes the order of the matches.
  const matches = isFocused && view === 'MATCHES' ? matchIds : null
  useEffect(() => {
    if (!matches || matchesShown.current === matches) return
    matchesShown.current = matches
    haptic('selection')
    store.select(null)
    camera.showListSoon(DELAY_MS, () => read())
  }, [matches, store, camera])
}
