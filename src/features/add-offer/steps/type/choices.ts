import { type OfferPropertyType, type TransactionType } from '@/domain/listing'

import { noBuilding, type OfferDraft } from '../../draft/draft'

// Each choice takes back the answers that no longer fit.

export const transactionPatch = (
  transactionType: TransactionType,
  before: OfferDraft['transactionType'],
): Partial<OfferDraft> => ({
  transactionType,
  propertyType: '',
  condition: null,
  // A monthly rent is no sale price, and vice versa.
  ...(transactionType !== before && { price: '' }),
})

export const propertyTypePatch = (
  propertyType: OfferPropertyType,
  before: OfferDraft['propertyType'],
): Partial<OfferDraft> => ({
  propertyType,
  condition: null,
  // A hidden address stays hidden, unless this is about another property.
  ...(before !== '' && propertyType !== before && { isExactLocation: true }),
  ...(propertyType === 'PLOT' && noBuilding),
  ...((propertyType === 'FLAT' || propertyType === 'PREMISES') && { plotArea: '' }),
})
