import { type Offer } from '@/domain/listing'

import { type Editor, type EditorState } from '../editor'
import { type OfferEditForm, readSavedForm } from '../form'
import { hideNumber } from '../hideNumber'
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
  const saved = readSavedForm(offer)
  // Uploaded photos that were dropped, because the listing had too many or another device made room.
  const there = storedPaths(saved.photos)
  const missing = storedPaths(state.saved.photos.filter(isJustSent)).filter(path => !there.includes(path))

  const unconfirmedFields = [...state.unconfirmedFields, ...shortenedTexts(state, { offer, saved }, rate)]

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

/**
 * Texts from which a failed save has removed the house number, because it did hide the address. If the owner now shows
 * the address, they stay as they are in the form.
 */
function shortenedTexts(before: EditorState, now: Pick<EditorState, 'offer' | 'saved'>, rate: number) {
  if (!before.unconfirmedFields.includes('isExactLocation') || !before.savingForm.isExactLocation) return []
  const { title, description } = before.saved
  const texts = { title, description: followForm(description, before, now, rate) }
  return (['title', 'description'] as const).filter(name => hideNumber(texts[name], now.offer) === now.saved[name])
}
