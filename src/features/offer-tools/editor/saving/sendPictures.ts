import { type Failure, failureText, mayBeDone, type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { type UserSession } from '@/core/query'
import { loadOwnView, persistMobileOfferUpdate } from '@/data/listing'
import { askForUpload, uploadPhoto } from '@/data/uploads'
import { readPhotoList } from '@/domain/listing'

import { type Editor, type EditorState, type Upload } from '../editor'
import { type OfferEditPhoto, sentPhoto, storedPaths, storedPhoto } from '../photos'
import { type Pictures, withAddresses } from './renewEditor'

const isNew = ({ serverPath }: OfferEditPhoto) => serverPath === null

/** Sends the new ones of these pictures. Gives them as the service has them, or what went wrong. */
export async function sendPictures(
  editor: Editor,
  pictures: Pictures,
  session: UserSession,
): Promise<Pictures | string> {
  const { offerId } = editor.getState()
  const added = pictures.photos.filter(isNew)
  for (const [index, { key }] of added.entries()) {
    const failure = await send(editor, { offerId, file: key }, session)
    if (!failure) continue
    const message = failureText(failure, t('offer.edit.alerts.photoFailed', { number: index + 1 }))
    if (failure.kind !== 'refused' || !failure.text) return message
    // "Too large" helps only who knows which one.
    const place = pictures.photos.findIndex(photo => photo.key === key) + 1
    return t('addOffer.step6.alerts.publishError.photoError', { index: place, message })
  }

  // Until now the old ones have stayed, and the new ones stand behind them.
  if (added.length > 0) {
    const state = editor.getState()
    const { photos } = withAddresses(state, pictures)
    const { saved, arrived } = state
    const payload = { images: storedPaths(photos), imagesBefore: storedPaths([...saved.photos, ...arrived]) }
    const answer = await persistMobileOfferUpdate({ offerId, token: session.token, payload })
    if (!answer.ok) return failureText(answer, t('offer.edit.alerts.saveError'))
  }

  const { floorPlan } = pictures
  if (floorPlan && isNew(floorPlan)) {
    const failure = await send(editor, { offerId, isFloorPlan: 'true', file: floorPlan.key }, session)
    if (failure) return failureText(failure, t('addOffer.step5.alerts.floorPlanFailed.message'))
  }
  return withAddresses(editor.getState(), pictures)
}

/**
 * A picture that got no answer may have arrived. It is sent once more under its name, which makes no second one of it; after
 * one that was taken out since, the service is only asked.
 */
export async function settleLost(editor: Editor, session: UserSession): Promise<Failure | null> {
  const { lost, form } = editor.getState()
  if (!lost) return null
  const isWanted = [form.floorPlan, ...form.photos].some(picture => picture?.key === lost.file)
  const failure = isWanted
    ? await send(editor, lost, session)
    : await note(editor, lost, session, await askForUpload(lost, { session }))
  // Refused, it has never arrived.
  return editor.getState().lost && failure
}

const send = async (editor: Editor, upload: Upload, session: UserSession) =>
  note(editor, upload, session, await uploadPhoto(upload, { session }))

/** As soon as a picture has arrived, it counts as stored, wherever the owner has put it. */
async function note(
  editor: Editor,
  upload: Upload,
  session: UserSession,
  answer: Result<string | null>,
): Promise<Failure | null> {
  if (!answer.ok) {
    // Who is no longer signed in learns nothing.
    if (answer.kind !== 'signedOut') editor.setState({ lost: mayBeDone(answer) ? upload : null })
    return answer
  }
  const { file: key, isFloorPlan } = upload
  const address = answer.value ?? (isFloorPlan ? key : await findNewAddress(editor.getState(), session))
  if (!address) return { kind: 'refused', status: 200 }
  const picture = { ...storedPhoto(address), key }
  const noteAddress = (other: OfferEditPhoto) => (other.key === key ? sentPhoto(other, address) : other)
  editor.setState(({ saved, form, arrived }) => ({
    lost: null,
    form: { ...form, photos: form.photos.map(noteAddress), floorPlan: form.floorPlan && noteAddress(form.floorPlan) },
    ...(isFloorPlan ? { saved: { ...saved, floorPlan: picture } } : { arrived: [...arrived, picture] }),
  }))
  return null
}

/** For services that take a photo without saying where it is. */
async function findNewAddress({ offerId, saved, arrived }: EditorState, session: UserSession) {
  const answer = await loadOwnView(offerId, session)
  const known = storedPaths([...saved.photos, ...arrived])
  return answer.ok ? readPhotoList(answer.value.images)?.findLast(path => !known.includes(path)) : undefined
}
