import { request } from '@/core/api'
import { useUserQuery } from '@/core/query'
import { asRecord } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { isOfferLegallyVerified } from '@/domain/verification'

import { useHomeListings } from './homeListings'

const MAX_CHECKS = 20
const none: readonly number[] = []

/** The user's own listings on the screen whose land-register check is passed: the catalogue may not know yet. */
export function useLegalChecks(): readonly number[] {
  const { visible } = useHomeListings()
  const userId = useAuthStore(state => state.user?.id)
  const own = userId ? visible.filter(({ ownerIds }) => ownerIds[0] === userId).slice(0, MAX_CHECKS) : []
  const ids = own.map(({ id }) => id)
  const { data } = useUserQuery<readonly number[]>({
    key: ['legalChecks', ids],
    load: async ({ token }) => {
      const answers = await Promise.all(
        ids.map(id =>
          request(`/api/mobile/v1/offers/${id}/legal-verification`, {
            token,
            read: data => isOfferLegallyVerified(asRecord(data).data ?? data),
          }),
        ),
      )
      return { ok: true, value: ids.filter((_, index) => answers[index]?.ok && answers[index].value) }
    },
    enabled: ids.length > 0,
    keepsPrevious: true,
  })
  return data ?? none
}
