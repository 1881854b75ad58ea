import { mergePhotos } from '@/domain/listing'

import { changedFields, type UnconfirmedField } from '../changes'
import { type OfferEditForm } from '../form'
import { photoId } from '../photos'

type Forms = {
  /** The form before its owner changed it. */
  before: OfferEditForm
  /** The form with the owner's changes. */
  wanted: OfferEditForm
  /** The listing as it stands: another device, a moderator or a sale may have changed it meanwhile. */
  now: OfferEditForm
  unconfirmedFields?: readonly UnconfirmedField[]
}

/** Like `mergePhotos`, but for whole forms: the owner's changes, and everything else as stored. */
export function mergeForm({ before, wanted, now, unconfirmedFields = [] }: Forms): OfferEditForm {
  const own = changedFields(wanted, before, unconfirmedFields)
  // An amount means nothing without its currency.
  if (own.includes('price') || own.includes('priceCurrency')) own.push('price', 'priceCurrency')
  // Equal values stay as typed, and photos as displayed.
  const others = changedFields(now, wanted).filter(name => !own.includes(name))

  const idsOf = ({ photos }: OfferEditForm) => photos.map(photoId)
  const ids = mergePhotos({
    before: idsOf(before),
    wanted: idsOf(wanted),
    now: idsOf(now),
    isOrdered: unconfirmedFields.includes('order'),
  })
  const photos = [...wanted.photos, ...now.photos]
  return {
    ...wanted,
    ...Object.fromEntries(others.map(name => [name, now[name]])),
    photos: ids.flatMap(id => photos.find(photo => photoId(photo) === id) ?? []),
  }
}
