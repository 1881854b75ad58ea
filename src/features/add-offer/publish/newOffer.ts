import { readDecimal } from '@/core/read'
import { type NewOffer } from '@/data/listing'
import { eachEnteredAmenity } from '@/domain/listing'
import { buildOfferPricePayload } from '@/domain/money'
import { readLooseNumber, tidyNumber } from '@/domain/numberReaders'
import { isPolandLocationDraft, type LocationPatch } from '@/domain/places'

import { type OfferDraft } from '../draft/draft'
import { floorOf, resolvePlotAreaForSubmit } from '../draft/parameters'

type NewOfferFacts = {
  userId: number
  /** Normalized for the service. */
  place: LocationPatch
  agentCommissionPercent: number | null
  /** PLN for 1 EUR. */
  rate: number
}

/** The body of the request. Photos and floor plan are uploaded once the listing exists. */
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
    // A draft for sale may still have a deposit from when it was for rent.
    deposit: (transactionType === 'RENT' && draft.deposit) || null,
    plotArea: resolvePlotAreaForSubmit(draft),
    rooms: draft.rooms || '0',
    floor: readLooseNumber(floorOf(draft)),
    totalFloors: null,
    yearBuilt: readLooseNumber(yearBuilt) || null,
    ...eachEnteredAmenity(name => draft[name]),
    heating: heating || null,
    ...ownershipOf(draft),
    description: draft.description,
    images: '[]',
    videoUrl: '',
    floorPlanUrl: '',
    agentCommissionPercent,
  }
}

/** Data for the ownership check. The land register is a Polish one, and plots aren't asked for it. */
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

/** Starts with the empty value, for no fee. */
export const buildRentAdditionalFeePickerValues = (): string[] => [
  '',
  ...Array.from({ length: RENT_ADDITIONAL_FEE_MAX / RENT_ADDITIONAL_FEE_STEP }, (_, index) =>
    String((index + 1) * RENT_ADDITIONAL_FEE_STEP),
  ),
]
