import { useCallback, useState } from 'react'

import { useOnFocus, usePolling } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type Offer } from '@/domain/listing'

import { fetchCatalogue } from './catalogueApi'
import { keepSameList, useMapOffers } from './mapOffers'

const RADAR_RELOAD_MS = 30_000
const none: readonly Offer[] = []

/** What is on the market. It is loaded each time the screen gains the focus, and again and again for the radar. */
export function useCatalogue() {
  const { locale } = useI18n()
  const isRadarActive = useAuthStore(state => state.isRadarActive)
  const [catalogRefreshing, setCatalogRefreshing] = useState(true)
  const [loadError, setLoadError] = useState('')
  /** Null until a catalogue has arrived. */
  const [catalogRawOffers, setCatalogRawOffers] = useState<readonly Offer[] | null>(null)
  const catalogOffers = useMapOffers(catalogRawOffers ?? none)

  const loadCatalog = useCallback(async (showSpinner: boolean): Promise<boolean> => {
    if (showSpinner) setCatalogRefreshing(true)
    const answer = await fetchCatalogue()
    if (answer.ok) setCatalogRawOffers(earlier => keepSameList(earlier ?? none, answer.offers))
    setLoadError(answer.ok ? '' : answer.error)
    if (showSpinner) setCatalogRefreshing(false)
    return answer.ok
  }, [])

  useOnFocus(() => void loadCatalog(true), locale)
  usePolling(async () => void (await loadCatalog(false)), {
    everyMs: RADAR_RELOAD_MS,
    during: 'active',
    atOnce: false,
    enabled: isRadarActive,
  })

  return {
    catalogOffers,
    hasCatalogue: catalogRawOffers !== null,
    // Listings from before say more than an error.
    catalogLoadError: catalogOffers.length > 0 ? '' : loadError,
    catalogRefreshing,
    loadCatalog,
  }
}
