import { t } from '@/core/i18n'
import { type UserSession } from '@/core/query'
import { uploadPhoto, uriLooksHeic } from '@/data/uploads'

import { type OfferDraft } from '../draft/draft'
import { failedText } from '../failedText'
import { JPEG_FOR_UPLOAD } from '../photos/mediaBudget'
import { reportProgress } from './publishingStore'
import { retryOnce } from './retryOnce'

/** Uploads the photos in their order, then the floor plan. Returns an error message, or null. */
export async function sendFiles({ images, floorPlan }: OfferDraft, offerId: number, session: UserSession) {
  for (const [index, uri] of images.entries()) {
    const current = index + 1
    if (uriLooksHeic(uri)) reportProgress('addOffer.step6.publish.convertingPhoto', { current })
    const onSend = () => reportProgress('addOffer.step6.publish.uploadingPhoto', { current, total: images.length })
    const message = await sendFile({ offerId, file: uri }, { session, onSend })
    if (message !== null) return t('addOffer.step6.alerts.publishError.photoError', { index: current, message })
  }
  if (!floorPlan) return null
  if (uriLooksHeic(floorPlan)) reportProgress('addOffer.step6.publish.convertingFloorPlan')
  const onSend = () => reportProgress('addOffer.step6.publish.uploadingFloorPlan')
  const message = await sendFile({ offerId, file: floorPlan, isFloorPlan: 'true' }, { session, onSend })
  return message === null ? null : t('addOffer.step6.alerts.publishError.floorPlanError', { message })
}

async function sendFile(
  fields: { offerId: number; file: string; isFloorPlan?: string },
  sending: { session: UserSession; onSend: () => void },
): Promise<string | null> {
  const answer = await retryOnce(() => uploadPhoto(fields, { jpeg: JPEG_FOR_UPLOAD, ...sending }))
  return answer.ok ? null : failedText(answer, t('addOffer.step6.alerts.publishError.uploadRejected'))
}
