import { withoutHouseNumber } from '@/domain/listing'

import { type OfferDraft } from '../draft/draft'

/** Title and description as published: without the house number of a hidden address. The draft keeps its texts. */
export function publicTexts({ title, description, isExactLocation, street, addresses }: OfferDraft) {
  if (isExactLocation) return { title, description }
  const hide = (text: string) => [street, ...addresses].reduce(withoutHouseNumber, text)
  return { title: hide(title), description: hide(description) }
}
