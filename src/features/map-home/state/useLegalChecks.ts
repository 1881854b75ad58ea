import { useAuthStore } from '@/core/session'
import { useLegalVerifications } from '@/data/verification'

import { useHomeListings } from './homeListings'

const MAX_CHECKS = 20

/** Of the user's own listings on the screen, how far the land-register check is: the catalogue may not know yet. */
export function useLegalChecks() {
  const { visible } = useHomeListings()
  const userId = useAuthStore(state => state.user?.id)
  const own = userId ? visible.filter(({ ownerIds }) => ownerIds[0] === userId).slice(0, MAX_CHECKS) : []
  return useLegalVerifications(own.map(({ id }) => id))
}
