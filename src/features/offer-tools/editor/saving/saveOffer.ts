import { failureText } from '@/core/api'
import { t, type TextKey } from '@/core/i18n'
import { currentSession, type UserSession } from '@/core/query'
import { fetchOwnListingRecord, invalidateListing } from '@/data/listing'
import { getEurPlnRate } from '@/data/money'
import { requestLegalVerification } from '@/data/verification'
import { type Offer } from '@/domain/listing'
import { readLooseNumber } from '@/domain/numberReaders'
import { isPolandLocationDraft, resolveIsExactLocation } from '@/domain/places'
import { isValidLandRegistryNumber } from '@/domain/verification'
import { keepScreenOn } from '@/platform/screen'

import { type Editor, type EditorState } from '../editor'
import { loadOffer } from '../loadOffer'
import { isNew, storedPaths } from '../photos'
import { commitOpenFields, readCommission } from './commitOpenFields'
import { rebaseEditor } from './rebaseEditor'
import { sendFacts } from './sendFacts'
import { resolveLostUpload, sendPictures } from './sendPictures'

const alerts = 'offer.edit.alerts'

/** Title and text of the dialog after a save. */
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
 * Other devices may change a listing while its editor is open. So a save fetches it, applies the owner's changes to it
 * (`rebaseEditor`) and sends only these. The same happens at the end with what was typed during the save, which stays
 * an unsaved change.
 */
export async function saveOffer(editor: Editor): Promise<SaveOutcome> {
  const session = currentSession()
  if (!session) return refuse('sessionTitle', t(`${alerts}.sessionLogin`))
  const { offerId, form: typed } = editor.getState()
  const mistake = findMistake(editor.getState())
  if (mistake) return refuse('validationTitle', t(mistake))
  const form = commitOpenFields(editor.getState())
  editor.setState({ form })
  const commission = readCommission(typed)
  if (commission && !commission.ok) return refuse('commissionTitle', commission.message)

  await editor.getState().arriving
  const { photos, floorPlan } = editor.getState().form
  editor.setState({ savingForm: { ...form, photos, floorPlan } })
  const { rate } = await getEurPlnRate()
  const unknown = await resolveLostUpload(editor, session)
  if (unknown) return refuse('errorTitle', failureText(unknown))
  const current = await loadOffer(offerId)
  if (!current.ok) return refuse('errorTitle', failureText(current))
  if (!current.value) return refuse('errorTitle', t(`${alerts}.loadNotFound`))
  rebaseEditor(editor, { offer: current.value, before: editor.getState().saved, rate })

  const before = editor.getState()
  const written = await sendFacts(editor, { rate, agentCommissionPercent: commission?.percent }, session)
  if (!written.ok) return refuse('errorTitle', failureText(written, t(`${alerts}.saveError`)))
  const { hasNumbers, update, value: answered } = written
  if (hasNumbers) await renewLegalCheck(editor, update, session)
  const failure = await keepScreenOn(() => sendPictures(editor, session))
  if (failure) {
    // Some pictures may have been uploaded.
    invalidateListing(offerId)
    return refuse('errorTitle', failure)
  }

  const stored = await fetchOwnListingRecord(offerId, session)
  invalidateListing(offerId, stored.ok ? stored.value : null)
  const { savingForm } = editor.getState()
  const [images, floorPlanUrl] = [storedPaths(savingForm.photos), savingForm.floorPlan?.serverPath ?? null]
  const { apartmentNumber, landRegistryNumber } = before.saved
  editor.setState({ unconfirmedFields: [] })
  rebaseEditor(editor, {
    offer: stored.ok ? stored.value : { ...before.offer, ...update, ...answered, images, floorPlanUrl },
    before: hasNumbers ? savingForm : { ...savingForm, apartmentNumber, landRegistryNumber },
    rate,
  })

  const missing = editor.getState().savingForm.photos.findIndex(isNew)
  if (missing !== -1) return refuse('errorTitle', t(`${alerts}.photoFailed`, { number: missing + 1 }))
  if (stored.ok && resolveIsExactLocation(stored.value.isExactLocation) !== savingForm.isExactLocation) {
    return savedInPart(savingForm.isExactLocation ? 'partialExactOn' : 'partialExactOff')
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

/**
 * Requests a check of changed numbers. Runs before the pictures are sent, because the numbers are stored even if a
 * photo fails. If the request is refused, the owner can repeat it on the listing's page.
 */
async function renewLegalCheck(editor: Editor, update: Offer, session: UserSession) {
  const { offerId, offer, savingForm } = editor.getState()
  const landRegistryNumber = savingForm.landRegistryNumber.trim()
  const apartmentNumber = savingForm.apartmentNumber.trim()
  const isNew = 'landRegistryNumber' in update || 'apartmentNumber' in update
  if (!isNew || !landRegistryNumber || !apartmentNumber || !isPolandLocationDraft(offer)) return
  const answer = await requestLegalVerification(offerId, { landRegistryNumber, apartmentNumber }, session)
  if (!answer.ok) return
  // The numbers are stored now, so retrying a failed photo requests no second check.
  editor.setState(({ saved, unconfirmedFields }) => ({
    saved: { ...saved, landRegistryNumber, apartmentNumber },
    unconfirmedFields: unconfirmedFields.filter(name => name !== 'landRegistryNumber' && name !== 'apartmentNumber'),
  }))
}
