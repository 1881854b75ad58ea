import { type Offer } from '@/domain/listing'

import { type Editor, type EditorState } from '../editor'
import { type OfferEditForm, openForm, readSavedForm } from '../form'
import { type OfferEditPhoto, storedPaths } from '../photos'
import { renewForm } from './renewForm'
import { settleForm } from './settleForm'

export type Pictures = Pick<OfferEditForm, 'photos' | 'floorPlan'>

/**
 * Before a save: takes over what has changed at the service since the form was filled, and gives what is to be saved. `asked`:
 * the form as it was when its owner wanted that. What was typed since is a change of its own.
 */
export function renewEditor(editor: Editor, offer: Offer, asked: OfferEditForm): OfferEditForm {
  const state = editor.getState()
  const { saved, now, sendAgain } = readAnew(state, offer)
  const opened = openForm(state.offer, state.saved)
  const filled = { ...opened, photos: [...opened.photos, ...state.arrived] }
  const wanted = sendAgain({ ...asked, ...withAddresses(state, asked) })
  const renewed = renewForm(wanted, { filled, now, doubts: state.doubts, isOrdered: state.doubtsOrder })
  const form = renewForm(sendAgain(state.form), { filled: wanted, now: renewed })
  editor.setState({ offer, saved, arrived: [], form, described: describedBy(renewed, now, state) })
  return renewed
}

/** The same pictures; those that have arrived meanwhile as the service has them. */
export function withAddresses({ saved, arrived }: EditorState, { photos, floorPlan }: Pictures): Pictures {
  const stored = (picture: OfferEditPhoto) =>
    [saved.floorPlan, ...arrived].find(other => other?.key === picture.key) ?? picture
  return { photos: photos.map(stored), floorPlan: floorPlan && stored(floorPlan) }
}

/** Lets follow what the owner had no time for. */
export function settleEditor(editor: Editor, asked: OfferEditForm, rate: number): OfferEditForm {
  const state = editor.getState()
  const settled = settleForm(asked, { ...state, rate })
  const form = renewForm(state.form, { filled: asked, now: settled })
  editor.setState({ form, described: describedBy(form, settled, state) })
  return settled
}

/** After a save that has sent this form: takes over what the service says of it. */
export function endSave(editor: Editor, offer: Offer, sent: OfferEditForm) {
  const state = editor.getState()
  const { saved, now, sendAgain } = readAnew(state, offer)
  const there = storedPaths(saved.photos)
  const typed = sendAgain(state.form)
  // Who brings a photo back after it has been taken out comes too late.
  const photos = typed.photos.filter(({ serverPath }) => serverPath === null || there.includes(serverPath))
  const form = renewForm({ ...typed, photos }, { filled: sent, now })
  editor.setState({
    offer,
    saved,
    arrived: [],
    form,
    described: describedBy(form, now, state),
    doubts: [],
    doubtsOrder: false,
  })
}

/** A description into which its owner has typed meanwhile still speaks of the form of before. */
const describedBy = ({ description }: OfferEditForm, now: OfferEditForm, { described }: EditorState) =>
  description === now.description ? now : described

/**
 * Photos that had arrived and aren't shown have to be sent again: they stood behind too many others, or had to go when another
 * device made room.
 */
function readAnew({ arrived }: EditorState, offer: Offer) {
  const saved = readSavedForm(offer)
  const there = storedPaths(saved.photos)
  const missing = storedPaths(arrived).filter(path => !there.includes(path))
  const sendAgain = (form: OfferEditForm): OfferEditForm => ({
    ...form,
    photos: form.photos.map(photo =>
      missing.includes(photo.serverPath ?? '') ? { ...photo, serverPath: null } : photo,
    ),
  })
  return { saved, now: openForm(offer, saved), sendAgain }
}
