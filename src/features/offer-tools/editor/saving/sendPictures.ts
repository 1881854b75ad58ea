import { failureText } from '@/core/api'
import { t } from '@/core/i18n'
import { type UserSession } from '@/core/query'
import { loadOwnView, persistMobileOfferUpdate } from '@/data/listing'
import { uploadPhoto } from '@/data/uploads'
import { readPhotoList } from '@/domain/listing'

import { changeForm, type Editor } from '../editor'
import { type OfferEditForm } from '../form'
import { type OfferEditPhoto, sentPhoto } from '../photos'
import { storedPaths } from './update'

type Pictures = Pick<OfferEditForm, 'photos' | 'floorPlan'>

/**
 * Sends the new ones of these pictures. Each counts as stored at once, so that another try doesn't send it again. Gives
 * them as the service has them, or what went wrong.
 */
export async function sendPictures(
  editor: Editor,
  pictures: Pictures,
  session: UserSession,
): Promise<Pictures | string> {
  const { offerId } = editor.getState()
  const isNew = ({ serverPath }: OfferEditPhoto) => serverPath === null
  let { photos, floorPlan } = pictures
  const added = photos.filter(isNew)
  for (const [index, photo] of added.entries()) {
    const refused = t('offer.edit.alerts.photoFailed', { number: index + 1 })
    const answer = await uploadPhoto({ offerId, file: photo.key }, { session })
    if (!answer.ok) {
      const message = failureText(answer, refused)
      if (answer.kind !== 'refused' || !answer.text) return message
      // "Too large" helps only who knows which one.
      const place = photos.findIndex(({ key }) => key === photo.key) + 1
      return t('addOffer.step6.alerts.publishError.photoError', { index: place, message })
    }
    const address = answer.value ?? (await findNewAddress(offerId, photos, session))
    if (!address) return refused
    const replace = (list: readonly OfferEditPhoto[]) =>
      list.map(other => (other.key === photo.key ? sentPhoto(other, address) : other))
    photos = replace(photos)
    changeForm(editor, form => ({ photos: replace(form.photos) }))
  }

  // Until now the old ones have stayed, and the new ones stand behind them.
  if (added.length > 0) {
    const payload = { images: storedPaths(photos) }
    const answer = await persistMobileOfferUpdate({ offerId, token: session.token, payload })
    if (!answer.ok) return failureText(answer, t('offer.edit.alerts.saveError'))
  }

  if (floorPlan && isNew(floorPlan)) {
    const answer = await uploadPhoto({ offerId, isFloorPlan: 'true', file: floorPlan.key }, { session })
    if (!answer.ok) return failureText(answer, t('addOffer.step5.alerts.floorPlanFailed.message'))
    const sent = sentPhoto(floorPlan, answer.value ?? floorPlan.key)
    floorPlan = sent
    changeForm(editor, form => (form.floorPlan?.key === sent.key ? { floorPlan: sent } : {}))
  }
  return { photos, floorPlan }
}

/** For services that take a photo without saying where it is. */
async function findNewAddress(offerId: number, known: readonly OfferEditPhoto[], session: UserSession) {
  const answer = await loadOwnView(offerId, session)
  const paths = storedPaths(known)
  return answer.ok ? readPhotoList(answer.value.images)?.findLast(path => !paths.includes(path)) : undefined
}
