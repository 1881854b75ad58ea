import { useEffect } from 'react'

import { runAfterInteractions } from '@/core/hooks'
import { Gallery, SearchSheet } from '@/features/map-home'
import { RadarCalibration } from '@/features/radar'
import { type PreloadableComponent } from '@/ui'

import { pages } from '../pages'
import { tabPages } from '../tabs/tabPages'

/** Delay before preloading, because listings and map load first. */
const PAUSE_MS = 4000

/** Pages that users often open from the map. */
const likelyNext = [
  pages.OfferDetail,
  SearchSheet,
  Gallery,
  RadarCalibration,
  tabPages.Wiadomości,
  tabPages.Profil,
] as Partial<PreloadableComponent<never>>[]

/** Preloads the pages that are likely to be opened next. */
export function usePreloading(hasStarted: boolean) {
  useEffect(() => {
    if (!hasStarted) return
    const timer = setTimeout(() => void preload(), PAUSE_MS)
    return () => clearTimeout(timer)
  }, [hasStarted])
}

async function preload() {
  for (const page of likelyNext) {
    // Running the code of a page blocks animations for a moment, so it waits for them to end.
    await new Promise<void>(resolve => runAfterInteractions(resolve))
    await page.preload?.()
  }
}
