import { useAuthStore } from '@/core/session'
import { useLegalVerifications } from '@/data/verification'

import { useHomeListings } from './homeListings'

const MAX_CHECKS = 20

/** Loads the state of the land-register check for the visible own listings, because the catalogue may be older. */
export function useLegalChecks() {
  const { visible } = useHomeListings()
  const userId = useAuthStore(state => state.user?.id)
  const own = userId ? visible.filter(({ ownerIds }) => ownerIds[0] === userId).slice(0, MAX_CHECKS) : []
  return useLegalVerifications(own.map(({ id }) => id))
}
