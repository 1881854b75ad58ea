import { useMemo } from 'react'

import { useAuthStore } from '@/core/session'
import { type Deal, type DealChat, deriveNegotiation, type Negotiation } from '@/domain/deals'

/** Where both sides of a deal stand. Memoized until a message or the deal itself changes. */
export function useNegotiation(chat: DealChat | undefined, deal: Deal | undefined): Negotiation {
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  // Not the whole chat, which also changes when somebody types.
  const { messages, negotiation } = chat ?? {}
  return useMemo(
    () => deriveNegotiation({ chat: messages && { messages, negotiation }, deal, viewerId }),
    [messages, negotiation, deal, viewerId],
  )
}
