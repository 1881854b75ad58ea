import { failureText } from '@/core/api'
import { t, type TextKey } from '@/core/i18n'
import { currentSession, type UserSession } from '@/core/query'
import { loadOwnView, tellListingChanged } from '@/data/listing'
import { getEurPlnRate } from '@/data/money'
import { requestLegalVerification } from '@/data/verification'
import { readLooseNumber } from '@/domain/numberReaders'
import { isPolandLocationDraft, resolveIsExactLocation } from '@/domain/places'
import { isValidLandRegistryNumber } from '@/domain/verification'
import { keepScreenOn } from '@/platform/screen'

import { type Editor, type EditorState } from '../editor'
import { type OfferEditForm } from '../form'
import { loadOffer } from '../loadOffer'
import { storedPaths } from '../photos'
import { endSave, renewEditor, settleEditor } from './renewEditor'
import { sendFacts } from './sendFacts'
import { sendPictures, settleLost } from './sendPictures'
import { readCommission } from './settleForm'

const alerts = 'offer.edit.alerts'

/** What to tell the owner. */
type SaveOutcome = { isSaved: boolean; title: string; text: string }

const refuse = (title: 'errorTitle' | 'sessionTitle' | 'validationTitle' | 'commissionTitle', text: string) => ({
  isSaved: false,
  title: t(`${alerts}.${title}`),
  text,
})

const savedInPart = (text: 'partialExactOn' | 'partialExactOff' | 'savedKwFallback') => ({
  isSaved: true,
  title: t(`${alerts}.partialSaveTitle`),
  text: t(`${alerts}.${text}`),
})

/**
 * Sends what the owner has changed, and the service lays it over the listing as it stands. What is typed from now on stays,
 * and is a change of its own.
 */
export async function saveOffer(editor: Editor): Promise<SaveOutcome> {
  const session = currentSession()
  if (!session) return refuse('sessionTitle', t(`${alerts}.sessionLogin`))
  const { offerId, form: pressed } = editor.getState()
  const mistake = findMistake(editor.getState())
  if (mistake) return refuse('validationTitle', t(mistake))

  await editor.getState().arriving
  const { photos, floorPlan } = editor.getState().form
  const { rate } = await getEurPlnRate()
  const unknown = await settleLost(editor, session)
  if (unknown) return refuse('errorTitle', failureText(unknown))
  const current = await loadOffer(offerId)
  if (!current.ok) return refuse('errorTitle', failureText(current))
  if (!current.value) return refuse('errorTitle', t(`${alerts}.loadNotFound`))

  const asked = renewEditor(editor, current.value, { ...pressed, photos, floorPlan })
  const commission = readCommission(asked)
  const form = settleEditor(editor, asked, rate)
  if (commission && !commission.ok) return refuse('commissionTitle', commission.message)
  return send(editor, { form, rate, agentCommissionPercent: commission?.percent }, session)
}

type Sending = { form: OfferEditForm; rate: number; agentCommissionPercent?: number | null }

async function send(editor: Editor, { form, ...facts }: Sending, session: UserSession): Promise<SaveOutcome> {
  const before = editor.getState()
  const { offerId, offer, saved } = before
  const written = await sendFacts(editor, { form, ...facts }, session)
  if (!written.ok) return refuse('errorTitle', failureText(written, t(`${alerts}.saveError`)))
  const pictures = await keepScreenOn(() => sendPictures(editor, form, session))
  if (typeof pictures === 'string') {
    // Some of them may be there.
    tellListingChanged(offerId)
    return refuse('errorTitle', pictures)
  }

  const { hasNumbers, update } = written
  if (hasNumbers) await renewLegalCheck(before, form, session)
  const stored = await loadOwnView(offerId, session)
  tellListingChanged(offerId, stored.ok ? stored.value : null)
  const { apartmentNumber, landRegistryNumber } = saved
  const sent = { ...form, ...pictures, ...(!hasNumbers && { apartmentNumber, landRegistryNumber }) }
  const [images, floorPlanUrl] = [storedPaths(sent.photos), sent.floorPlan?.serverPath ?? null]
  endSave(editor, stored.ok ? stored.value : { ...offer, ...update, images, floorPlanUrl }, sent)

  const unsent = editor.getState().form.photos.filter(({ serverPath }) => serverPath === null)
  const missing = sent.photos.findIndex(({ key }) => unsent.some(photo => photo.key === key))
  if (missing !== -1) return refuse('errorTitle', t(`${alerts}.photoFailed`, { number: missing + 1 }))
  if (stored.ok && resolveIsExactLocation(stored.value.isExactLocation) !== form.isExactLocation) {
    return savedInPart(form.isExactLocation ? 'partialExactOn' : 'partialExactOff')
  }
  if (!hasNumbers) return savedInPart('savedKwFallback')
  return { isSaved: true, title: t(`${alerts}.savedTitle`), text: t(`${alerts}.savedSuccess`) }
}

function findMistake({ form, offer }: EditorState): TextKey | null {
  if (!form.title.trim()) return `${alerts}.validationTitleEmpty`
  if (!(readLooseNumber(form.price) > 0)) return `${alerts}.validationPrice`
  const hasWrongNumber = isPolandLocationDraft(offer) && !isValidLandRegistryNumber(form.landRegistryNumber)
  return hasWrongNumber ? `${alerts}.validationKw` : null
}

/** New numbers end the check of the old ones. Whoever is refused can ask again on the listing's page. */
async function renewLegalCheck({ offerId, offer, saved }: EditorState, form: OfferEditForm, session: UserSession) {
  const landRegistryNumber = form.landRegistryNumber.trim()
  const apartmentNumber = form.apartmentNumber.trim()
  const isNew = landRegistryNumber !== saved.landRegistryNumber || apartmentNumber !== saved.apartmentNumber
  if (!isNew || !landRegistryNumber || !apartmentNumber || !isPolandLocationDraft(offer)) return
  await requestLegalVerification(offerId, { landRegistryNumber, apartmentNumber }, session)
}
