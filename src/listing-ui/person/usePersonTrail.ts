import { useState } from 'react'

import { withHaptic } from '@/ui'

export type PersonTrail = ReturnType<typeof usePersonTrail>

/** State of the person card, with a history: reviews link to the cards of their authors, and back again. */
export function usePersonTrail() {
  const [ids, setIds] = useState<readonly number[]>([])
  const personId = ids.at(-1) ?? null
  const move = withHaptic('selection', setIds)
  return {
    /** Null while no card is open. */
    personId,
    open: (id: number) => {
      if (id > 0) move([id])
    },
    openReviewer: (id: number) => {
      if (id > 0 && id !== personId) move([...ids, id])
    },
    /** Undefined on the first card. */
    goBack: ids.length > 1 ? () => move(ids.slice(0, -1)) : undefined,
    close: () => setIds([]),
  }
}
