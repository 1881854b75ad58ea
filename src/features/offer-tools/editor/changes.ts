import { t } from '@/core/i18n'
import { readDecimal } from '@/core/read'
import { commitCommissionAmountDraft, parseAgentCommissionPercent } from '@/domain/money'
import { tidyNumber } from '@/domain/numberReaders'

import { OFFER_EDIT_FLAGS, type OfferEditFlag, type OfferEditForm } from './form'
import { type OfferEditPhoto } from './photos'

type Fact = (form: OfferEditForm) => unknown
type TextName = {
  [Name in keyof OfferEditForm]: OfferEditForm[Name] extends string ? Name : never
}[keyof OfferEditForm]

const text =
  (name: TextName): Fact =>
  form =>
    form[name].trim()

/** 45,50 is the same as 45.5. */
const number =
  (name: TextName): Fact =>
  form => {
    const typed = tidyNumber(form[name])
    const value = readDecimal(typed)
    return Number.isNaN(value) ? typed : value
  }

const photoKey = (photo: OfferEditPhoto | null) => photo?.serverPath ?? photo?.key ?? ''

/** What a change is called, and what has to differ for it. */
const facts = {
  title: text('title'),
  description: text('description'),
  price: form => `${number('price')(form)} ${form.priceCurrency}`,
  adminFee: number('adminFee'),
  commission: form => commissionPercentOf(form),
  area: number('area'),
  plotArea: number('plotArea'),
  rooms: number('rooms'),
  floor: number('floor'),
  yearBuilt: number('yearBuilt'),
  heating: text('heating'),
  apartmentNumber: text('apartmentNumber'),
  landRegistry: text('landRegistryNumber'),
  condition: text('condition'),
  location: form => form.isExactLocation,
  ...(Object.fromEntries(OFFER_EDIT_FLAGS.map(flag => [flag, form => form[flag]])) as Record<OfferEditFlag, Fact>),
  // A floor plan is a picture, too, and would be lost without a word.
  images: form => [form.floorPlan, ...form.photos].map(photoKey).join('\n'),
} satisfies Record<string, Fact>

export type OfferEditChange = keyof typeof facts

/** The percent that a save would send, whichever of the two fields is being typed into. */
function commissionPercentOf({ commission, price }: OfferEditForm): number | null {
  const committed = commission.mode === 'amount' ? commitCommissionAmountDraft(commission, price) : commission
  return parseAgentCommissionPercent(committed.percent)
}

export const findChanges = (form: OfferEditForm, saved: OfferEditForm): OfferEditChange[] =>
  (Object.keys(facts) as OfferEditChange[]).filter(name => facts[name](form) !== facts[name](saved))

const NAMED = 3

/** "tytuł, cena, powierzchnia +2" */
export function describeChanges(changes: readonly OfferEditChange[]): string {
  const names = changes.slice(0, NAMED).map(name => t(`offer.edit.dirtyFields.${name}`))
  return names.join(', ') + (changes.length > NAMED ? ` +${changes.length - NAMED}` : '')
}
