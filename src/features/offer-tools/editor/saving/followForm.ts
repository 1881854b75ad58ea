import { firstFilled, readText } from '@/core/read'
import { updateGeneratedText, normalizeOfferPropertyType, type Offer, readTransactionType } from '@/domain/listing'

import { type OfferEditForm } from '../form'

type Known = { offer: Offer; saved: OfferEditForm }

/** The app's own lines in a description that spoke of `before` speak of `now`. */
export const followForm = (description: string, before: Known, now: Known, rate: number): string =>
  updateGeneratedText(description, homeOf(before), homeOf(now), rate)

/** What a description says of the listing. */
const homeOf = ({ offer, saved }: Known) => ({
  ...saved,
  transactionType: readTransactionType(offer.transactionType),
  propertyType: normalizeOfferPropertyType(offer.propertyType),
  city: readText(offer.city),
  street: readText(firstFilled(offer.street, offer.addressStreet)),
  localityCountryCode: readText(offer.localityCountryCode),
})
