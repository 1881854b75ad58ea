/*
 * Asks for the legal check of each of the user's own listings in view and collects the answers by
 * listing id. The ids and the token form the key of useOnFocus, so a change of either asks anew,
 * while a new array with the same ids doesn't.
 */
import { useState } from 'react'

import { useOnFocus } from '@/core/hooks'
import { useAuthStore } from '@/core/session'
import { readId } from '@/domain/listing'
import { type MapOffer } from '@/features/radar'

import { fetchIsLegallyVerified } from './catalogueApi'

const MAX_CHECKS = 20

export type LegalVerifiedById = ReadonlyMap<number, boolean>

/** How the land-register checks of the user's own listings on the screen stand: the catalogue may not know yet. */
export function useLegalChecks(visibleOffers: readonly MapOffer[]): LegalVerifiedById {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  const [legalVerifiedById, setLegalVerifiedById] = useState<LegalVerifiedById>(new Map())
  const ownIds = findOwnIds(visibleOffers, userId).join()

  useOnFocus(async isCurrent => {
    if (!ownIds || !token) return
    const ids = ownIds.split(',').map(Number)
    const answers = await Promise.all(ids.map(async id => [id, await fetchIsLegallyVerified(id, token)] as const))
    // Earlier answers stay for listings that have left the view, and a newer one replaces its
    // predecessor: 7: false, then 7: true, leaves 7: true.
    if (isCurrent()) setLegalVerifiedById(known => new Map([...known, ...answers]))
  }, `${ownIds} ${token}`)

  return legalVerifiedById
}

function findOwnIds(offers: readonly MapOffer[], userId: number | undefined): number[] {
  if (!userId) return []
  const own = offers.filter(({ raw }) => readId(raw.userId ?? raw.ownerId) === userId)
  // Duplicates and unreadable ids go before the cut, so they take none of the 20 places.
  return [...new Set(own.map(({ id }) => readId(id)))].filter(id => id !== null).slice(0, MAX_CHECKS)
}
