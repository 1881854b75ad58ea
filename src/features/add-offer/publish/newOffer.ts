import { readDecimal } from '@/core/read'
import { type NewOffer } from '@/data/listing'
import { buildOfferPricePayload } from '@/domain/money'
import { readLooseNumber, tidyNumber } from '@/domain/numberReaders'
import { isPolandLocationDraft, type LocationPatch } from '@/domain/places'

import { type OfferDraft } from '../draft/draft'
import { floorOf, resolvePlotAreaForSubmit } from '../draft/parameters'

type NewOfferFacts = {
  userId: number
  /** As the service stores it. */
  place: LocationPatch
  agentCommissionPercent: number | null
  /** PLN for 1 EUR. */
  rate: number
}

/** What the service is sent. Photos and floor plan follow when the listing is there. */
export function toNewOffer(
  draft: OfferDraft,
  { userId, place, agentCommissionPercent, rate }: NewOfferFacts,
): NewOffer {
  const { transactionType, propertyType, price, priceCurrency, heating, yearBuilt } = draft
  return {
    userId,
    activateOnCreate: true,
    lat: draft.lat,
    lng: draft.lng,
    title: draft.title,
    propertyType,
    transactionType,
    condition: draft.condition ?? 'READY',
    ...place,
    street: draft.street,
    buildingNumber: '',
    isExactLocation: draft.isExactLocation,
    area: draft.area || '0',
    ...buildOfferPricePayload({ priceString: price, priceCurrency, rate }),
    adminFee: parseRentAdditionalFeeForApi(draft.adminFee),
    // A draft may have been for rent before.
    deposit: (transactionType === 'RENT' && draft.deposit) || null,
    plotArea: resolvePlotAreaForSubmit(draft),
    rooms: draft.rooms || '0',
    floor: readLooseNumber(floorOf(draft)),
    totalFloors: null,
    yearBuilt: readLooseNumber(yearBuilt) || null,
    hasBalcony: draft.hasBalcony,
    hasElevator: draft.hasElevator,
    hasStorage: draft.hasStorage,
    hasParking: draft.hasParking,
    hasGarden: draft.hasGarden,
    isTwoLevel: draft.isTwoLevel,
    isFurnished: draft.isFurnished,
    heating: heating || null,
    ...ownershipOf(draft),
    description: draft.description,
    images: '[]',
    videoUrl: '',
    floorPlanUrl: '',
    agentCommissionPercent,
  }
}

/** What proves who owns the property; the register is a Polish one, and a plot was never asked for it. */
export function ownershipOf(draft: OfferDraft): { apartmentNumber?: string; landRegistryNumber?: string } {
  if (!isPolandLocationDraft(draft) || draft.propertyType === 'PLOT') return {}
  const apartmentNumber = draft.apartmentNumber.trim()
  const landRegistryNumber = draft.landRegistryNumber.trim()
  return { ...(apartmentNumber && { apartmentNumber }), ...(landRegistryNumber && { landRegistryNumber }) }
}

const RENT_ADDITIONAL_FEE_MAX = 10_000
const RENT_ADDITIONAL_FEE_STEP = 50

/** A monthly fee in whole PLN; null for none. */
function parseRentAdditionalFeeForApi(typed: unknown): number | null {
  const fee = Math.round(readDecimal(tidyNumber(String(typed ?? ''))))
  return fee > 0 ? Math.min(RENT_ADDITIONAL_FEE_MAX, fee) : null
}

/** None, and every fee that the wheel offers. */
export const buildRentAdditionalFeePickerValues = (): string[] => [
  '',
  ...Array.from({ length: RENT_ADDITIONAL_FEE_MAX / RENT_ADDITIONAL_FEE_STEP }, (_, index) =>
    String((index + 1) * RENT_ADDITIONAL_FEE_STEP),
  ),
]
