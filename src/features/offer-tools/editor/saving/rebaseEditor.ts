import { type Offer } from '@/domain/listing'

import { type Editor } from '../editor'
import { type OfferEditForm, readSavedForm } from '../form'
import { isJustSent, storedPaths } from '../photos'
import { followForm } from './followForm'
import { mergeForm } from './mergeForm'

type Reading = {
  /** The listing as it has just been read. */
  offer: Offer
  /** Changes that the owner has made since this form are kept. */
  before: OfferEditForm
  /** PLN for 1 EUR. */
  rate: number
}

/** Applies the owner's changes to the listing as stored now: both those being saved and those typed since. */
export function rebaseEditor(editor: Editor, { offer, before, rate }: Reading) {
  const state = editor.getState()
  const { unconfirmedFields } = state
  const saved = readSavedForm(offer)
  // Uploaded photos that were dropped, because the listing had too many or another device made room.
  const there = storedPaths(saved.photos)
  const missing = storedPaths(state.saved.photos.filter(isJustSent)).filter(path => !there.includes(path))

  const renew = (form: OfferEditForm): OfferEditForm => {
    const photos = form.photos.map(photo =>
      missing.includes(photo.serverPath ?? '') ? { ...photo, serverPath: null } : photo,
    )
    const renewed = mergeForm({ before, wanted: { ...form, photos }, now: saved, unconfirmedFields })
    if (renewed.description === saved.description) return renewed
    return { ...renewed, description: followForm(renewed.description, state, { offer, saved }, rate) }
  }
  editor.setState({ offer, saved, form: renew(state.form), savingForm: renew(state.savingForm) })
}
