import { firstFilled, readText } from '@/core/read'
import { readDescription } from '@/domain/descriptionText'
import {
  eachEnteredAmenity,
  type EnteredAmenity,
  normalizeOfferConditionForEdit,
  normalizeOfferPropertyType,
  type Offer,
  type OfferConditionForEdit,
  offerTitle,
  readPhotoList,
} from '@/domain/listing'
import {
  type CommissionDraft,
  computeAgentCommissionAmount,
  type CurrencyCode,
  extractAgentCommissionPercent,
  readListingPrice,
} from '@/domain/money'
import { joinThousands } from '@/domain/numberReaders'
import { resolveIsExactLocation } from '@/domain/places'

import { type OfferEditPhoto, storedPhoto } from './photos'

/** Texts are as the owner typed them, and numbers are read when they are saved. */
export type OfferEditForm = Record<EnteredAmenity, boolean> & {
  title: string
  description: string
  price: string
  priceCurrency: CurrencyCode
  adminFee: string
  commission: CommissionDraft
  /** In m²; for a plot, its plot area. */
  area: string
  plotArea: string
  rooms: string
  /** "0" is the ground floor. */
  floor: string
  yearBuilt: string
  heating: string
  condition: OfferConditionForEdit
  apartmentNumber: string
  landRegistryNumber: string
  isExactLocation: boolean
  /** The first one is the cover. */
  photos: readonly OfferEditPhoto[]
  floorPlan: OfferEditPhoto | null
}

const isSet = (flag: unknown) => flag === true || flag === 1 || flag === 'true'

/** The stored listing as a form, with which the owner's changes are compared. */
export function readSavedForm(offer: Offer): OfferEditForm {
  const price = readListingPrice(offer)
  const amount = price.amount > 0 ? String(price.amount) : ''
  const floorPlan = readText(firstFilled(offer.floorPlanUrl, offer.floorPlan))
  return {
    title: offerTitle(offer),
    description: readDescription(offer.description).trim(),
    price: amount,
    priceCurrency: price.currency,
    adminFee: readText(offer.adminFee),
    commission: readCommission(offer, amount),
    area: readText(offer.area),
    plotArea: readText(offer.plotArea),
    rooms: readText(offer.rooms),
    floor: readText(offer.floor),
    yearBuilt: readText(offer.yearBuilt ?? offer.buildYear),
    heating: readText(offer.heating),
    condition: normalizeOfferConditionForEdit(offer.condition) ?? 'READY',
    apartmentNumber: readText(offer.apartmentNumber),
    landRegistryNumber: readText(offer.landRegistryNumber),
    isExactLocation: resolveIsExactLocation(offer.isExactLocation),
    photos: (readPhotoList(offer.images) ?? []).map(storedPhoto),
    floorPlan: floorPlan ? storedPhoto(floorPlan) : null,
    ...eachEnteredAmenity(name => isSet(offer[name])),
  }
}

function readCommission(offer: Offer, price: string): CommissionDraft {
  const percent = extractAgentCommissionPercent(offer)
  return {
    mode: 'percent',
    percent: percent === null ? '' : String(percent).replace('.', ','),
    amount: percent ? String(computeAgentCommissionAmount(price, percent) || '') : '',
  }
}

/** The initial form: as stored, with gaps left by other clients filled. */
export function openForm(offer: Offer, saved: OfferEditForm): OfferEditForm {
  return {
    ...saved,
    plotArea: saved.plotArea || (isPlot(offer) ? saved.area : ''),
  }
}

/** An unchanged area is kept as it is, because its point may separate decimals instead of thousands. */
export const settleArea = (typed: string, saved: string): string => (typed === saved ? typed : joinThousands(typed))

export const isPlot = (offer: Offer) => normalizeOfferPropertyType(offer.propertyType) === 'PLOT'
