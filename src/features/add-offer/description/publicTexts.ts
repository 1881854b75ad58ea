import { withoutHouseNumber } from '@/domain/listing'

import { type OfferDraft } from '../draft/draft'

/** Title and description as they are published: a hidden address isn't told by them either. The draft keeps its words. */
export function publicTexts({ title, description, isExactLocation, street, addresses }: OfferDraft) {
  if (isExactLocation) return { title, description }
  const hide = (text: string) => [street, ...addresses].reduce(withoutHouseNumber, text)
  return { title: hide(title), description: hide(description) }
}
