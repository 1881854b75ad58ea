import { request } from '@/core/api'
import { type UserSession, useUserQueries } from '@/core/query'
import { asRecord } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { isOfferLegallyVerified } from '@/domain/verification'

import { useHomeListings } from './homeListings'

const MAX_CHECKS = 20

const keyOf = (listingId: number) => ['legalCheck', listingId]
const load = (listingId: number, { token }: UserSession) =>
  request(`/api/mobile/v1/offers/${listingId}/legal-verification`, {
    token,
    read: data => isOfferLegallyVerified(asRecord(data).data ?? data),
  })

/** Of the user's own listings on the screen, whether the land-register check is passed: the catalogue may not know yet. */
export function useLegalChecks(): ReadonlyMap<number, boolean> {
  const { visible } = useHomeListings()
  const userId = useAuthStore(state => state.user?.id)
  const own = userId ? visible.filter(({ ownerIds }) => ownerIds[0] === userId).slice(0, MAX_CHECKS) : []
  return useUserQueries({ ids: own.map(({ id }) => id), keyOf, load })
}
