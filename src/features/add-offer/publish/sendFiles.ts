import { t } from '@/core/i18n'
import { uploadPhoto, uriLooksHeic } from '@/data/uploads'

import { type OfferDraft } from '../draft/draft'
import { failedText } from '../failedText'
import { JPEG_FOR_UPLOAD } from '../photos/mediaBudget'
import { reportProgress } from './run'

/** Sends the photos in their order, then the floor plan. Gives what went wrong, or null. */
export async function sendFiles({ images, floorPlan }: OfferDraft, offerId: number): Promise<string | null> {
  for (const [index, uri] of images.entries()) {
    const current = index + 1
    if (uriLooksHeic(uri)) reportProgress('addOffer.step6.publish.convertingPhoto', { current })
    const message = await sendFile({ offerId, file: uri }, () =>
      reportProgress('addOffer.step6.publish.uploadingPhoto', { current, total: images.length }),
    )
    if (message !== null) return t('addOffer.step6.alerts.publishError.photoError', { index: current, message })
  }
  if (!floorPlan) return null
  if (uriLooksHeic(floorPlan)) reportProgress('addOffer.step6.publish.convertingFloorPlan')
  const message = await sendFile({ offerId, file: floorPlan, isFloorPlan: 'true' }, () =>
    reportProgress('addOffer.step6.publish.uploadingFloorPlan'),
  )
  return message === null ? null : t('addOffer.step6.alerts.publishError.floorPlanError', { message })
}

async function sendFile(
  fields: { offerId: number; file: string; isFloorPlan?: string },
  onSend: () => void,
): Promise<string | null> {
  const answer = await uploadPhoto(fields, { jpeg: JPEG_FOR_UPLOAD, onSend })
  return answer.ok ? null : failedText(answer, t('addOffer.step6.alerts.publishError.uploadRejected'))
}
