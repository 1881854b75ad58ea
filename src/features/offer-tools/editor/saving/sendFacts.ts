import { mayBeDone, type Result } from '@/core/api'
import { type UserSession } from '@/core/query'
import { persistMobileOfferUpdate } from '@/data/listing'
import { isMoved, type Offer, readPhotoList } from '@/domain/listing'

import { changedFields } from '../changes'
import { type Editor } from '../editor'
import { type OfferEditForm } from '../form'
import { photoId, storedPaths } from '../photos'
import { toOfferUpdate } from './update'

type Facts = { form: OfferEditForm; rate: number; agentCommissionPercent?: number | null }

/** Sends all changes of the form but new pictures. Gives what was sent, and whether the land register's numbers were. */
export async function sendFacts(editor: Editor, { form, ...facts }: Facts, session: UserSession) {
  const { offerId, offer, saved, doubts, doubtsOrder } = editor.getState()
  const fields = changedFields(form, saved, doubts)
  const update = toOfferUpdate({ offer, form, fields, ...facts })
  const known = storedPaths(saved.photos)
  if (fields.includes('photos') && readPhotoList(offer.images)) {
    // All stay until the new ones have arrived. To name them makes room: what an exchange that broke off has left behind goes.
    const hasNew = form.photos.some(({ serverPath }) => serverPath === null)
    Object.assign(update, { images: hasNew ? known : storedPaths(form.photos), imagesBefore: known })
  }

  editor.setState({ doubts: fields, doubtsOrder: doubtsOrder || isMoved(known, form.photos.map(photoId)) })
  const answer = await write(offerId, update, session)
  // A refusal leaves no doubt.
  if (!answer.ok && !mayBeDone(answer)) editor.setState({ doubts, doubtsOrder })
  return { ...answer, update }
}

/** Some services can't store the numbers of the land register, and refuse everything because of them. */
async function write(offerId: number, update: Offer, { userId, token }: UserSession) {
  const send = (changes: Offer): Promise<Result<unknown>> =>
    persistMobileOfferUpdate({ offerId, token, payload: { ...changes, userId } })
  const answer = await send(update)
  const { apartmentNumber, landRegistryNumber, ...others } = update
  const hadNumbers = apartmentNumber !== undefined || landRegistryNumber !== undefined
  const isRefusal = !answer.ok && answer.status > 0 && answer.kind !== 'signedOut'
  if (!isRefusal || !hadNumbers) return { ...answer, hasNumbers: true }
  return { ...(await send(others)), hasNumbers: false }
}
