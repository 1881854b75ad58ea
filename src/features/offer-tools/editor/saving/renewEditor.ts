import { type Offer } from '@/domain/listing'

import { type Editor } from '../editor'
import { type OfferEditForm, readSavedForm } from '../form'
import { isJustSent, storedPaths } from '../photos'
import { followForm } from './followForm'
import { layFormOver } from './layFormOver'

type Reading = {
  /** The listing as it has just been read. */
  offer: Offer
  /** What its owner has changed since this form stays. */
  before: OfferEditForm
  /** PLN for 1 EUR. */
  rate: number
}

/** Lays what the owner wants over the listing as it stands: both what is saved and what has been typed since. */
export function renewEditor(editor: Editor, { offer, before, rate }: Reading) {
  const state = editor.getState()
  const saved = readSavedForm(offer)
  // They stood behind too many others, or had to go when another device made room.
  const there = storedPaths(saved.photos)
  const missing = storedPaths(state.saved.photos.filter(isJustSent)).filter(path => !there.includes(path))

  const renew = (form: OfferEditForm): OfferEditForm => {
    const photos = form.photos.map(photo =>
      missing.includes(photo.serverPath ?? '') ? { ...photo, serverPath: null } : photo,
    )
    const renewed = layFormOver({ before, wanted: { ...form, photos }, now: saved, doubts: state.doubts })
    if (renewed.description === saved.description) return renewed
    return { ...renewed, description: followForm(renewed.description, state, { offer, saved }, rate) }
  }
  editor.setState({ offer, saved, form: renew(state.form), asked: renew(state.asked) })
}
