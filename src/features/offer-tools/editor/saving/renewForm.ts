import { layPhotosOver } from '@/domain/listing'

import { type FormField } from '../changes'
import { type OfferEditForm } from '../form'
import { type OfferEditPhoto, photoId } from '../photos'

type Renewing = {
  /** The form before its owner changed it. */
  filled: OfferEditForm
  /** What it would be filled with now: another device, a moderator or a sale may have changed the listing since. */
  now: OfferEditForm
  /** Fields that count as changed whatever they say. */
  doubts?: readonly FormField[]
  /** The photos stand in the owner's order, even if it is that of before. */
  isOrdered?: boolean
}

/** The form with all that its owner has changed, and everything else as it is now. */
export function renewForm(form: OfferEditForm, { filled, now, doubts = [], isOrdered }: Renewing): OfferEditForm {
  const own = (Object.keys(form) as FormField[]).filter(
    name => doubts.includes(name) || textOf(form, name) !== textOf(filled, name),
  )
  // An amount means nothing without its currency.
  if (own.includes('price') || own.includes('priceCurrency')) own.push('price', 'priceCurrency')
  const renewed: OfferEditForm = { ...now, ...Object.fromEntries(own.map(name => [name, form[name]])) }

  // Pictures that the form has already stay as they are on the screen.
  const pictures = [...form.photos, ...now.photos]
  const pictureOf = (id: string) => pictures.find(photo => photoId(photo) === id) ?? []
  const [before, wanted, others] = [filled, form, now].map(({ photos }) => photos.map(photoId))
  const photos = layPhotosOver({ before: before!, wanted: wanted!, now: others!, isOrdered }).flatMap(pictureOf)
  const floorPlan = idOf(renewed.floorPlan) === idOf(form.floorPlan) ? form.floorPlan : renewed.floorPlan
  return { ...renewed, photos, floorPlan }
}

const idOf = (picture: OfferEditPhoto | null) => picture && photoId(picture)

const textOf = (form: OfferEditForm, name: FormField) =>
  name === 'floorPlan' ? idOf(form.floorPlan) : JSON.stringify(form[name])
