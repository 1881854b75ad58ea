import { type OfferPropertyType, type TransactionType } from '@/domain/listing'

import { type OfferDraft } from '../../draft/draft'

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
  ...(propertyType === 'PLOT' && withoutBuilding),
  ...((propertyType === 'FLAT' || propertyType === 'PREMISES') && { plotArea: '' }),
})

const withoutBuilding: Partial<OfferDraft> = {
  rooms: '',
  floor: '',
  yearBuilt: '',
  heating: '',
  hasBalcony: false,
  hasElevator: false,
  hasStorage: false,
  hasParking: false,
  hasGarden: false,
  isTwoLevel: false,
  isFurnished: false,
  apartmentNumber: '',
  landRegistryNumber: '',
}
