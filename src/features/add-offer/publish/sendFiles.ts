import { t } from '@/core/i18n'
import { uploadFile } from '@/data/uploads'
import { photos } from '@/platform/photos'

import { type OfferDraft } from '../draft/draft'
import { failedText } from '../failedText'
import { JPEG_FOR_UPLOAD, uriLooksHeic } from '../photos/mediaBudget'
import { reportProgress } from './run'

/** Sends the photos in their order, then the floor plan. Gives what went wrong, or null. */
export async function sendFiles({ images, floorPlan }: OfferDraft, offerId: number): Promise<string | null> {
  for (const [index, uri] of images.entries()) {
    const current = index + 1
    if (uriLooksHeic(uri)) reportProgress('addOffer.step6.publish.convertingPhoto', { current })
    const message = await sendFile(uri, { offerId }, () =>
      reportProgress('addOffer.step6.publish.uploadingPhoto', { current, total: images.length }),
    )
    if (message !== null) return t('addOffer.step6.alerts.publishError.photoError', { index: current, message })
  }
  if (!floorPlan) return null
  if (uriLooksHeic(floorPlan)) reportProgress('addOffer.step6.publish.convertingFloorPlan')
  const message = await sendFile(floorPlan, { offerId, isFloorPlan: 'true' }, () =>
    reportProgress('addOffer.step6.publish.uploadingFloorPlan'),
  )
  return message === null ? null : t('addOffer.step6.alerts.publishError.floorPlanError', { message })
}

async function sendFile(
  uri: string,
  { offerId, ...fields }: { offerId: number; isFloorPlan?: string },
  onUpload: () => void,
): Promise<string | null> {
  const isHeic = uriLooksHeic(uri)
  const sent = isHeic ? await photos.toJpeg(uri, JPEG_FOR_UPLOAD).catch(() => null) : uri
  if (sent === null) return t('addOffer.step6.alerts.publishError.uploadUnknown')
  onUpload()
  const name = (uri.split('/').at(-1) || 'photo.jpg').replace(/\.hei[cf]$/i, '.jpg')
  const answer = await uploadFile({ offerId, file: { uri: sent, name, type: 'image/jpeg' }, ...fields })
  if (isHeic) void photos.remove(sent)
  return answer.ok ? null : failedText(answer, t('addOffer.step6.alerts.publishError.uploadRejected'))
}
