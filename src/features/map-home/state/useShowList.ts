import { useEffect, useEffectEvent, useRef } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { haptic } from '@/platform/haptics'

import { searchAreaOf } from '../map/searchArea'
import { type Camera } from './camera'
import { type HomeListings } from './homeListings'
import { useHome, useHomeStore } from './homeStore'

const DELAY_MS = 160

/** Takes the map to each list that was put before the user, once it is there, and to the matches when they change. */
export function useShowList({ view, visible, isLooking }: HomeListings, camera: Camera) {
  const store = useHomeStore()
  const listsShown = useHome(state => state.listsShown)
  const isFocused = useScreenFocus()
  const shown = useRef(0)

  const read = useEffectEvent(() => {
    return { listings: visible, area: searchAreaOf(store.getState().search) }
  })

  const isReady = isFocused && (visible.length > 0 || !isLooking)
  useEffect(() => {
    if (!isReady || shown.current === listsShown) return
    shown.current = listsShown
    camera.showListSoon(DELAY_MS, () => read())
  }, [isReady, listsShown, camera])

  const matches = view === 'MATCHES' ? visible : null
  useEffect(() => {
    if (!matches) return
    haptic('selection')
    store.select(null)
    camera.showListSoon(DELAY_MS, () => read())
  }, [matches, store, camera])
}
