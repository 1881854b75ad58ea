import { readDecimal, readText } from '@/core/read'
import { EDITOR_MARK, type Offer, readPhotoList } from '@/domain/listing'
import { buildOfferPricePayload } from '@/domain/money'
import { tidyNumber } from '@/domain/numberReaders'
import { isPolandLocationDraft } from '@/domain/places'

import { isPlot, OFFER_EDIT_FLAGS, type OfferEditForm } from '../form'
import { type OfferEditPhoto } from '../photos'
import { extractVerifyTokens } from '../verifyTokens'

type NumberName = 'area' | 'plotArea' | 'rooms' | 'floor' | 'yearBuilt' | 'adminFee'

type OfferUpdateDetails = {
  /** The record that the form was made of. */
  offer: Offer
  form: OfferEditForm
  saved: OfferEditForm
  /** PLN for 1 EUR. */
  rate: number
  /** Left out for accounts that take no commission. */
  agentCommissionPercent?: number | null
}

/** The listing's new facts, by the names of the service. What is undefined isn't sent, and stays as it is. */
export function toOfferUpdate({ offer, form, saved, rate, agentCommissionPercent }: OfferUpdateDetails): Offer {
  const { tokens } = extractVerifyTokens(readText(offer.description))
  const price = buildOfferPricePayload({ priceString: form.price, priceCurrency: form.priceCurrency, rate })
  const number = (name: NumberName) => {
    const typed = tidyNumber(form[name])
    const value = readDecimal(typed)
    if (!Number.isNaN(value)) return value
    // Other clients may have stored words, such as "3+".
    return typed !== '' && form[name] === saved[name] ? undefined : null
  }
  return {
    title: form.title.trim(),
    description: [form.description.trim(), ...tokens].filter(Boolean).join('\n\n'),
    area: form.area.trim() ? number('area') : 0,
    plotArea: number(isPlot(offer) ? 'area' : 'plotArea'),
    rooms: number('rooms'),
    floor: number('floor'),
    yearBuilt: number('yearBuilt'),
    ...price,
    price: price.priceAmount,
    adminFee: number('adminFee'),
    // A finer condition of an older listing stays until the owner chooses another one.
    condition: form.condition === saved.condition ? undefined : form.condition,
    isExactLocation: form.isExactLocation,
    is_exact_location: form.isExactLocation,
    [EDITOR_MARK]: !form.isExactLocation,
    status: readText(offer.status) || 'ACTIVE',
    images: readPhotoList(offer.images) && !isExchange(form, saved) ? storedPaths(form.photos) : undefined,
    ...Object.fromEntries(OFFER_EDIT_FLAGS.map(flag => [flag, form[flag]])),
    heating: form.heating.trim() || null,
    ...(isPolandLocationDraft(offer) && ownershipNumbers(form, saved)),
    agentCommissionPercent,
    floorPlanUrl: saved.floorPlan && !form.floorPlan ? null : undefined,
  }
}

/** The old ones go when the new ones have arrived, or a failed upload would leave the listing without any. */
const isExchange = ({ photos }: OfferEditForm, saved: OfferEditForm) =>
  photos.some(({ serverPath }) => serverPath === null) &&
  saved.photos.some(({ serverPath }) => !photos.some(photo => photo.serverPath === serverPath))

export const storedPaths = (photos: readonly OfferEditPhoto[]): string[] =>
  photos.flatMap(({ serverPath }) => serverPath ?? [])

/** Not mentioned where there never were any: some services don't know them. */
function ownershipNumbers(form: OfferEditForm, saved: OfferEditForm) {
  const numberOf = (name: 'apartmentNumber' | 'landRegistryNumber') =>
    form[name].trim() || (saved[name] ? null : undefined)
  return { apartmentNumber: numberOf('apartmentNumber'), landRegistryNumber: numberOf('landRegistryNumber') }
}
