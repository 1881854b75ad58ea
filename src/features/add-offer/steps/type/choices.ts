import { type OfferPropertyType, type TransactionType } from '@/domain/listing'

import { noBuilding, type OfferDraft } from '../../draft/draft'

// Each choice takes back the answers that no longer fit.

export const transactionPatch = (transactionType: TransactionType): Partial<OfferDraft> => ({
  transactionType,
  propertyType: '',
  condition: null,
})

export const propertyTypePatch = (propertyType: OfferPropertyType): Partial<OfferDraft> => ({
  propertyType,
  condition: null,
  isExactLocation: true,
  ...(propertyType === 'PLOT' && noBuilding),
  ...((propertyType === 'FLAT' || propertyType === 'PREMISES') && { plotArea: '' }),
})
