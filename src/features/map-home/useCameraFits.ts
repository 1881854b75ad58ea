import { useEffect, useEffectEvent, useRef } from 'react'

import { runAfterInteractions, useScreenFocus } from '@/core/hooks'
import { haptic } from '@/platform/haptics'
import { type MapOffer } from '@/features/radar'

import { type FavoritesScope } from './scopes'
import { type HomeView } from './useHomeView'

type Fits = {
  view: HomeView
  visibleOffers: readonly MapOffer[]
  /** Takes the camera to the whole list, and the cards and the selection to its start. */
  showFromStart: () => void
}

/** Takes the user to a list that has just been put before him. */
export function useCameraFits({ view, visibleOffers, showFromStart }: Fits) {
  const { listView, scope, pendingSearchFit, setPendingSearchFit } = view
  const isFocused = useScreenFocus()
  const fittedScope = useRef<FavoritesScope>(null)
  const onFit = useEffectEvent(showFromStart)

  const isShowingMatches = listView === 'MATCHES'
  useEffect(() => {
    if (!isShowingMatches) return
    haptic('selection')
    return soon(160, () => onFit())
  }, [isShowingMatches, visibleOffers])

  const isEmpty = visibleOffers.length === 0
  useEffect(() => {
    if (scope === null) fittedScope.current = null
    if (scope === fittedScope.current || isEmpty) return
    return soon(160, () => {
      fittedScope.current = scope
      onFit()
    })
  }, [scope, isEmpty])

  useEffect(() => {
    if (!isFocused || !pendingSearchFit) return
    return soon(120, () => {
      onFit()
      setPendingSearchFit(false)
    })
  }, [isFocused, pendingSearchFit, setPendingSearchFit])
}

/** Once the running transitions have ended, and a moment later. The answer calls it off. */
function soon(delayMs: number, run: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const cancel = runAfterInteractions(() => {
    timer = setTimeout(run, delayMs)
  })
  return () => {
    cancel()
    clearTimeout(timer)
  }
}
