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
  /** What its owner has changed since this form stays. */
  before: OfferEditForm
  /** PLN for 1 EUR. */
  rate: number
}

/** Lays what the owner wants over the listing as it stands: both what is saved and what has been typed since. */
export function rebaseEditor(editor: Editor, { offer, before, rate }: Reading) {
  const state = editor.getState()
  const saved = readSavedForm(offer)
  // They stood behind too many others, or had to go when another device made room.
  const there = storedPaths(saved.photos)
  const missing = storedPaths(state.saved.photos.filter(isJustSent)).filter(path => !there.includes(path))

  const doubts = [...state.doubts, ...shortenedTexts(state, { offer, saved }, rate)]

  const renew = (form: OfferEditForm): OfferEditForm => {
    const photos = form.photos.map(photo =>
      missing.includes(photo.serverPath ?? '') ? { ...photo, serverPath: null } : photo,
    )
    const renewed = mergeForm({ before, wanted: { ...form, photos }, now: saved, doubts })
    if (renewed.description === saved.description) return renewed
    return { ...renewed, description: followForm(renewed.description, state, { offer, saved }, rate) }
  }
  editor.setState({ offer, saved, form: renew(state.form), asked: renew(state.asked) })
}

/**
 * The texts that a save has shortened: it failed, but has hidden the address, which takes out the house number. An owner who
 * shows the address after all keeps them as they are in the form.
 */
function shortenedTexts(before: EditorState, now: Pick<EditorState, 'offer' | 'saved'>, rate: number) {
  if (!before.doubts.includes('isExactLocation') || !before.asked.isExactLocation) return []
  const { title, description } = before.saved
  const texts = { title, description: followForm(description, before, now, rate) }
  return (['title', 'description'] as const).filter(name => hideNumber(texts[name], now.offer) === now.saved[name])
}
