import { readDecimal, readText } from '@/core/read'
import { eachEnteredAmenity, EDITOR_MARK, type Offer } from '@/domain/listing'
import { buildOfferPricePayload } from '@/domain/money'
import { tidyNumber } from '@/domain/numberReaders'

import { type FormField } from '../changes'
import { type OfferEditForm } from '../form'
import { extractVerifyTokens } from '../verifyTokens'

type OfferUpdateDetails = {
  /** The listing as it is. */
  offer: Offer
  form: OfferEditForm
  /** The fields to send; all others stay as stored. */
  fields: readonly FormField[]
  /** PLN for 1 EUR. */
  rate: number
  /** Null for none. */
  agentCommissionPercent?: number | null
}

/** The changed fields under the service's names. New pictures are sent separately. */
export function toOfferUpdate({ offer, form, fields, rate, agentCommissionPercent }: OfferUpdateDetails): Offer {
  const tokens = extractVerifyTokens(readText(offer.description))
  const { price: typed, priceCurrency, isExactLocation } = form
  const payload = buildOfferPricePayload({ priceString: typed, priceCurrency, rate })
  const price = { ...payload, price: payload.priceAmount }
  const facts: Record<FormField, Offer> = {
    title: { title: form.title.trim() },
    description: { description: [form.description.trim(), ...tokens].filter(Boolean).join('\n\n') },
    price,
    priceCurrency: price,
    adminFee: { adminFee: readNumber(form.adminFee) },
    commission: { agentCommissionPercent },
    area: { area: form.area.trim() ? readNumber(form.area) : 0 },
    plotArea: { plotArea: readNumber(form.plotArea) },
    rooms: { rooms: readNumber(form.rooms) },
    floor: { floor: readNumber(form.floor) },
    yearBuilt: { yearBuilt: readNumber(form.yearBuilt) },
    heating: { heating: form.heating.trim() || null },
    apartmentNumber: { apartmentNumber: form.apartmentNumber.trim() || null },
    landRegistryNumber: { landRegistryNumber: form.landRegistryNumber.trim() || null },
    condition: { condition: form.condition },
    isExactLocation: { isExactLocation, is_exact_location: isExactLocation },
    ...eachEnteredAmenity((name): Offer => ({ [name]: form[name] })),
    photos: {},
    floorPlan: form.floorPlan ? {} : { floorPlanUrl: null },
  }
  const changes = fields.map(field => facts[field])
  return Object.assign({}, ...changes, { status: readText(offer.status) || 'ACTIVE', [EDITOR_MARK]: !isExactLocation })
}

function readNumber(typed: string): number | null {
  const value = readDecimal(tidyNumber(typed))
  return Number.isNaN(value) ? null : value
}
