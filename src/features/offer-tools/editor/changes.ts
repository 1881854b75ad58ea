import { t } from '@/core/i18n'
import { readDecimal } from '@/core/read'
import { eachEnteredAmenity } from '@/domain/listing'
import { commitCommissionAmountDraft, parseAgentCommissionPercent } from '@/domain/money'
import { tidyNumber } from '@/domain/numberReaders'

import { type OfferEditForm } from './form'
import { photoId } from './photos'

export type FormField = keyof OfferEditForm

/** A field that a failed save may have changed; `order` is that of the photos. */
export type UnconfirmedField = FormField | 'order'

type Fact = (form: OfferEditForm) => unknown
type TextName = {
  [Name in FormField]: OfferEditForm[Name] extends string ? Name : never
}[FormField]

const text =
  (name: TextName): Fact =>
  form =>
    form[name].trim()

/** Equal numbers count as unchanged: 45,50 and 45.5. */
const number =
  (name: TextName): Fact =>
  form => {
    const typed = tidyNumber(form[name])
    const value = readDecimal(typed)
    return Number.isNaN(value) ? typed : value
  }

/** The values compared to find changes, in the order in which changes are listed. */
const facts: Record<FormField, Fact> = {
  title: text('title'),
  description: text('description'),
  price: number('price'),
  priceCurrency: form => form.priceCurrency,
  adminFee: number('adminFee'),
  commission: form => commissionPercentOf(form),
  area: number('area'),
  plotArea: number('plotArea'),
  rooms: number('rooms'),
  floor: number('floor'),
  yearBuilt: number('yearBuilt'),
  heating: text('heating'),
  apartmentNumber: text('apartmentNumber'),
  landRegistryNumber: text('landRegistryNumber'),
  condition: text('condition'),
  isExactLocation: form => form.isExactLocation,
  ...eachEnteredAmenity<Fact>(name => form => form[name]),
  photos: form => form.photos.map(photoId).join('\n'),
  floorPlan: form => form.floorPlan && photoId(form.floorPlan),
}

/** Fields listed under another name, some of them together. */
const names = {
  priceCurrency: 'price',
  landRegistryNumber: 'landRegistry',
  isExactLocation: 'location',
  photos: 'images',
  // Changing only the floor plan must trigger the prompt for unsaved changes, too.
  floorPlan: 'images',
} as const

type Renamed = typeof names
export type OfferEditChange = Exclude<FormField, keyof Renamed> | Renamed[keyof Renamed]

/** The percentage that a save would send, whether the owner types a percentage or an amount. */
function commissionPercentOf({ commission, price }: OfferEditForm): number | null {
  const committed = commission.mode === 'amount' ? commitCommissionAmountDraft(commission, price) : commission
  return parseAgentCommissionPercent(committed.percent)
}

/** Fields in `unconfirmedFields` always count as changed. */
export const changedFields = (
  form: OfferEditForm,
  saved: OfferEditForm,
  unconfirmedFields: readonly UnconfirmedField[] = [],
) =>
  (Object.keys(facts) as FormField[]).filter(
    name => unconfirmedFields.includes(name) || facts[name](form) !== facts[name](saved),
  )

const nameOf = (field: FormField) =>
  field in names ? names[field as keyof Renamed] : (field as Exclude<FormField, keyof Renamed>)

export const findChanges = (...compared: Parameters<typeof changedFields>): OfferEditChange[] => [
  ...new Set(changedFields(...compared).map(nameOf)),
]

const NAMED = 3

/** "tytuł, cena, powierzchnia +2" */
export function describeChanges(changes: readonly OfferEditChange[]): string {
  const names = changes.slice(0, NAMED).map(name => t(`offer.edit.dirtyFields.${name}`))
  return names.join(', ') + (changes.length > NAMED ? ` +${changes.length - NAMED}` : '')
}
