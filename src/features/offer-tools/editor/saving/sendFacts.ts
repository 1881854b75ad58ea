import { mayHaveSucceeded, type Result } from '@/core/api'
import { type UserSession } from '@/core/query'
import { persistMobileOfferUpdate } from '@/data/listing'
import { isReordered, type Offer, readPhotoList } from '@/domain/listing'

import { changedFields, type UnconfirmedField } from '../changes'
import { type Editor } from '../editor'
import { isNew, photoId, storedPaths } from '../photos'
import { followForm } from './followForm'
import { toOfferUpdate } from './update'

type Facts = { rate: number; agentCommissionPercent?: number | null }

/** Sends all changes but new pictures. Returns what was sent, and whether it included the land register's numbers. */
export async function sendFacts(editor: Editor, facts: Facts, session: UserSession) {
  const { offerId, offer, saved, savingForm, unconfirmedFields } = editor.getState()
  const description = followForm(savingForm.description, { offer, saved }, { offer, saved: savingForm }, facts.rate)
  const form = { ...savingForm, description }
  const update = toOfferUpdate({ offer, form, fields: changedFields(form, saved, unconfirmedFields), ...facts })

  const changed: UnconfirmedField[] = changedFields(savingForm, saved, unconfirmedFields)
  const known = storedPaths(saved.photos)
  if (changed.includes('photos') && readPhotoList(offer.images)) {
    // Old photos stay until the new ones are uploaded. Listing them removes leftovers of an interrupted replacement.
    Object.assign(update, {
      images: savingForm.photos.some(isNew) ? known : storedPaths(savingForm.photos),
      imagesBefore: known,
    })
  }
  if (unconfirmedFields.includes('order') || isReordered(known, savingForm.photos.map(photoId))) changed.push('order')

  editor.setState({ unconfirmedFields: changed })
  const answer = await write(offerId, update, session)
  // A definite refusal has changed nothing.
  if (!answer.ok && !mayHaveSucceeded(answer)) editor.setState({ unconfirmedFields })
  return { ...answer, update }
}

/** Some services can't store the land register's numbers and refuse the whole update because of them. */
async function write(offerId: number, update: Offer, { userId, token }: UserSession) {
  const send = (changes: Offer): Promise<Result<Offer | null>> =>
    persistMobileOfferUpdate({ offerId, token, payload: { ...changes, userId } })
  const answer = await send(update)
  const { apartmentNumber, landRegistryNumber, ...others } = update
  const hadNumbers = apartmentNumber !== undefined || landRegistryNumber !== undefined
  const isRefusal = !answer.ok && answer.status > 0 && answer.kind !== 'signedOut'
  if (!isRefusal || !hadNumbers) return { ...answer, hasNumbers: true }
  return { ...(await send(others)), hasNumbers: false }
}
