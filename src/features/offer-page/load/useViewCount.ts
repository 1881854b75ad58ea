import { useEffect, useEffectEvent, useRef } from 'react'

import { request } from '@/core/api'
import { useAuthStore } from '@/core/session'

/** Reports one view to the service. Views by the owner don't count. */
export function useViewCount(listingId: number | null, { isOwner, isClosed }: { isOwner: boolean; isClosed: boolean }) {
  const token = useAuthStore(state => state.token)
  const countedId = useRef<number>(null)
  const count = useEffectEvent(() => {
    if (listingId === null || listingId === countedId.current || isOwner || isClosed) return
    countedId.current = listingId
    const headers = { 'Content-Type': 'application/json' }
    void request(`/api/mobile/v1/offers/${listingId}/view`, { method: 'POST', headers, token })
  })
  useEffect(() => count(), [listingId, isOwner, token])
}
