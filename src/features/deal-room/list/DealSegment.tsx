import { useState } from 'react'

import { type DealCounterparty } from '@/domain/deals'
import { usePersonTrail } from '@/listing-ui/person'

import { DealList } from './DealList'
import { PartnerCard } from './PartnerCard'

/** The user's deals, and the public profiles of the people in them. */
export function DealSegment() {
  const trail = usePersonTrail()
  const [partner, setPartner] = useState<DealCounterparty>()
  // Stable, because a new function would re-render every card. `trail.open` always does the same.
  const [openPartner] = useState(() => (person: DealCounterparty) => {
    setPartner(person)
    trail.open(person.id ?? 0)
  })
  return (
    <>
      <DealList onOpenPartner={openPartner} />
      <PartnerCard trail={trail} partner={partner} />
    </>
  )
}
