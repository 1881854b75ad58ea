import { useEffect } from 'react'

import { runAfterInteractions } from '@/core/hooks'
import { Gallery, SearchSheet } from '@/features/map-home'
import { RadarCalibration } from '@/features/radar'
import { type PreloadableComponent } from '@/ui'

import { pages } from '../pages'
import { tabPages } from '../tabs/tabPages'

/** The listings and the map come first. */
const PAUSE_MS = 4000

/** What people open from the map. */
const likelyNext = [
  pages.OfferDetail,
  SearchSheet,
  Gallery,
  RadarCalibration,
  tabPages.Wiadomości,
  tabPages.Profil,
] as Partial<PreloadableComponent<never>>[]

/** Loads what is likely to be opened next, so that it is there at once. */
export function usePreloading(hasStarted: boolean) {
  useEffect(() => {
    if (!hasStarted) return
    const timer = setTimeout(() => void preload(), PAUSE_MS)
    return () => clearTimeout(timer)
  }, [hasStarted])
}

async function preload() {
  for (const page of likelyNext) {
    // To begin with a page takes a moment in which nothing moves.
    await new Promise<void>(resolve => runAfterInteractions(resolve))
    await page.preload?.()
  }
}
