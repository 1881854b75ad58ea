import { useState } from 'react'

import { useHasPassed } from '@/core/hooks'
import { type OwnListing } from '@/domain/listing'

/** For this long, the service may still report a republished listing as ended. */
const LOCK_MS = 30_000

export type ManagedListing = OwnListing & {
  /** The service doesn't list it as active yet. */
  isConfirming: boolean
}

/** Lists republished listings as active at once, though the service may still report them as ended. */
export function useRepublished(listings: readonly OwnListing[] | undefined) {
  const [ends, setEnds] = useState<ReadonlyMap<number, number>>(noEnds)
  const now = Date.now()
  const open = [...ends.values()].filter(end => end > now)
  // Re-renders when the next lock ends.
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
