import { withoutHouseNumber } from '@/domain/listing'

import { type OfferDraft } from '../draft/draft'
import { readPlace } from '../steps/place/addressLine'

/** Title and description as they are published: a hidden address isn't told by them either. The draft keeps its words. */
export function publicTexts({ title, description, isExactLocation }: OfferDraft) {
  if (isExactLocation) return { title, description }
  const { street } = readPlace()
  return { title: withoutHouseNumber(title, street), description: withoutHouseNumber(description, street) }
}
