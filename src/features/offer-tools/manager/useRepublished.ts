import { useState } from 'react'

import { useHasPassed } from '@/core/hooks'
import { type OwnListing } from '@/domain/listing'

/** For so long a service may still say that a republished listing has ended. */
const LOCK_MS = 30_000

export type ManagedListing = OwnListing & {
  /** The service hasn't confirmed yet that it is on the market. */
  isConfirming: boolean
}

/** Listings that were just put on the market again stand there, whatever the service says for a moment. */
export function useRepublished(listings: readonly OwnListing[] | undefined) {
  const [ends, setEnds] = useState<ReadonlyMap<number, number>>(noEnds)
  const now = Date.now()
  const open = [...ends.values()].filter(end => end > now)
  // Drawn again when the next one is over.
  useHasPassed(open.length > 0 ? Math.min(...open) : null)
  return {
    listings: listings?.map((listing): ManagedListing => {
      const isConfirming = (ends.get(listing.id) ?? 0) > now && listing.statusGroup !== 'ACTIVE'
      const isLate = isConfirming && listing.statusGroup === 'ARCHIVED'
      return { ...listing, isConfirming, statusGroup: isLate ? 'ACTIVE' : listing.statusGroup }
    }),
    note: (id: number) => setEnds(known => new Map(known).set(id, Date.now() + LOCK_MS)),
    forget: (id: number) => setEnds(known => new Map([...known].filter(([other]) => other !== id))),
    forgetAll: () => setEnds(noEnds),
  }
}

const noEnds: ReadonlyMap<number, number> = new Map()
