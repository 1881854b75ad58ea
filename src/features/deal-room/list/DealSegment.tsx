import { useState } from 'react'

import { type DealCounterparty } from '@/domain/deals'
import { usePersonTrail } from '@/listing-ui/person'

import { DealList } from './DealList'
import { PartnerCard } from './PartnerCard'

/** The user's deals, and the public profiles of the people in them. */
export function DealSegment() {
  const trail = usePersonTrail()
  const [partner, setPartner] = useState<DealCounterparty>()
  // It does the same whenever it is asked, and a new one would draw every card again.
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
