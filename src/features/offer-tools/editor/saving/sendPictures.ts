import { type Failure, failureText, mayHaveSucceeded, type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { type UserSession } from '@/core/query'
import { fetchOwnListingRecord, persistMobileOfferUpdate } from '@/data/listing'
import { fetchUploadResult, uploadPhoto } from '@/data/uploads'
import { readPhotoList } from '@/domain/listing'

import { type Editor, type EditorState, type Upload } from '../editor'
import { type OfferEditForm } from '../form'
import { isNew, type OfferEditPhoto, sentPhoto, storedPaths, storedPhoto } from '../photos'

/** Uploads the new pictures. Returns an error message, or null. */
export async function sendPictures(editor: Editor, session: UserSession): Promise<string | null> {
  const { offerId, savingForm, saved } = editor.getState()
  const added = savingForm.photos.filter(isNew)
  for (const [index, { key }] of added.entries()) {
    const failure = await send(editor, { offerId, file: key }, session)
    if (!failure) continue
    const message = failureText(failure, t('offer.edit.alerts.photoFailed', { number: index + 1 }))
    if (failure.kind !== 'refused' || !failure.text) return message
    // "Too large" helps only with the number of the photo.
    const place = savingForm.photos.findIndex(photo => photo.key === key) + 1
    return t('addOffer.step6.alerts.publishError.photoError', { index: place, message })
  }

  // Until now the old photos were kept, with the new ones behind them.
  if (added.length > 0) {
    const { savingForm, saved } = editor.getState()
    const payload = { images: storedPaths(savingForm.photos), imagesBefore: storedPaths(saved.photos) }
    const answer = await persistMobileOfferUpdate({ offerId, token: session.token, payload })
    if (!answer.ok) return failureText(answer, t('offer.edit.alerts.saveError'))
  }

  const { floorPlan } = savingForm
  // Another device may have replaced a floor plan that was already uploaded.
  if (!floorPlan || floorPlan.serverPath === saved.floorPlan?.serverPath) return null
  const failure = await send(editor, { offerId, isFloorPlan: 'true', file: floorPlan.key }, session)
  return failure && failureText(failure, t('addOffer.step5.alerts.floorPlanFailed.message'))
}

/**
 * A picture without a response may have been uploaded. Sending it again is idempotent. If the owner has removed it
 * since, the service is only asked for the result.
 */
export async function resolveLostUpload(editor: Editor, session: UserSession): Promise<Failure | null> {
  const { unconfirmedUpload, savingForm } = editor.getState()
  if (!unconfirmedUpload) return null
  const isWanted = [savingForm.floorPlan, ...savingForm.photos].some(picture => picture?.key === unconfirmedUpload.file)
  const failure = isWanted
    ? await send(editor, unconfirmedUpload, session)
    : await recordUpload(editor, unconfirmedUpload, session, await fetchUploadResult(unconfirmedUpload, session))
  // Blocks the save only if the upload may still have succeeded.
  return editor.getState().unconfirmedUpload && failure
}

const send = async (editor: Editor, upload: Upload, session: UserSession) =>
  recordUpload(editor, upload, session, await uploadPhoto(upload, { session }))

/** An uploaded picture counts as stored at once, wherever the owner has moved it. */
async function recordUpload(
  editor: Editor,
  upload: Upload,
  session: UserSession,
  answer: Result<string | null>,
): Promise<Failure | null> {
  if (!answer.ok) {
    // An expired session says nothing about the upload.
    if (answer.kind !== 'signedOut') editor.setState({ unconfirmedUpload: mayHaveSucceeded(answer) ? upload : null })
    return answer
  }
  const { file: key, isFloorPlan } = upload
  const address = answer.value ?? (isFloorPlan ? key : await findNewAddress(editor.getState(), session))
  if (!address) return { kind: 'refused', status: 200 }
  const picture = { ...storedPhoto(address), key }
  const withAddress = (other: OfferEditPhoto) => (other.key === key ? sentPhoto(other, address) : other)
  const withUpload = (form: OfferEditForm): OfferEditForm => ({
    ...form,
    photos: form.photos.map(withAddress),
    floorPlan: form.floorPlan && withAddress(form.floorPlan),
  })
  editor.setState(({ saved, form, savingForm }) => ({
    unconfirmedUpload: null,
    form: withUpload(form),
    savingForm: withUpload(savingForm),
    saved: { ...saved, ...(isFloorPlan ? { floorPlan: picture } : { photos: [...saved.photos, picture] }) },
  }))
  return null
}

/** Some services accept a photo without returning its path. */
async function findNewAddress({ offerId, saved }: EditorState, session: UserSession) {
  const answer = await fetchOwnListingRecord(offerId, session)
  const known = storedPaths(saved.photos)
  return answer.ok ? readPhotoList(answer.value.images)?.findLast(path => !known.includes(path)) : undefined
}
