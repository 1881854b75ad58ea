import { firstFilled, readText } from '@/core/read'
import { normalizeOfferPropertyType, type Offer, readTransactionType, updateGeneratedText } from '@/domain/listing'

import { type OfferEditForm } from '../form'

type Known = { offer: Offer; saved: OfferEditForm }

/** Updates the generated lines of a description from the facts in `before` to those in `now`. */
export const followForm = (description: string, before: Known, now: Known, rate: number): string =>
  updateGeneratedText(description, homeOf(before.offer, before.saved), homeOf(now.offer, now.saved), rate)

/** The facts that a description mentions. */
export const homeOf = (offer: Offer, form: OfferEditForm) => ({
  ...form,
  transactionType: readTransactionType(offer.transactionType),
  propertyType: normalizeOfferPropertyType(offer.propertyType),
  city: readText(offer.city),
  street: readText(firstFilled(offer.street, offer.addressStreet)),
  localityCountryCode: readText(offer.localityCountryCode),
})
