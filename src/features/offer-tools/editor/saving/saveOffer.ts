import { failureText, isUnanswered, type Result } from '@/core/api'
import { t, type TextKey } from '@/core/i18n'
import { currentSession, type UserSession } from '@/core/query'
import { firstFilled, readText } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { loadOwnView, persistMobileOfferUpdate, tellListingChanged } from '@/data/listing'
import { getEurPlnRate } from '@/data/money'
import { requestLegalVerification } from '@/data/verification'
import { describeAs, normalizeOfferPropertyType, type Offer, readTransactionType } from '@/domain/listing'
import {
  type AgentCommissionValidation,
  commitCommissionAmountDraft,
  commitCommissionPercentDraft,
  isAgentCommissionAccount,
  resolveAgentCommissionPercentForSave,
} from '@/domain/money'
import { readLooseNumber } from '@/domain/numberReaders'
import { isPolandLocationDraft, resolveIsExactLocation } from '@/domain/places'
import { isValidLandRegistryNumber } from '@/domain/verification'
import { keepScreenOn } from '@/platform/screen'

import { changeForm, type Editor, type EditorState, renewEditor } from '../editor'
import { isPlot, type OfferEditForm } from '../form'
import { loadOffer } from '../loadOffer'
import { sendPictures } from './sendPictures'
import { toOfferUpdate } from './update'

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

/** What is typed while the form is on its way stays, and is a change of its own. */
export async function saveOffer(editor: Editor): Promise<SaveOutcome> {
  const session = currentSession()
  if (!session) return refuse('sessionTitle', t(`${alerts}.sessionLogin`))
  const mistake = findMistake(editor.getState())
  if (mistake) return refuse('validationTitle', t(mistake))
  const { offerId } = editor.getState()
  const current = await loadOffer(offerId)
  if (!current.ok && isUnanswered(current)) return refuse('errorTitle', failureText(current))
  if (current.ok && current.value) renewEditor(editor, current.value)
  await editor.getState().arriving
  const { rate } = await getEurPlnRate()

  const commission = readCommission(editor.getState().form)
  settleForm(editor, rate)
  if (commission && !commission.ok) return refuse('commissionTitle', commission.message)

  const state = editor.getState()
  const { form } = state
  const update = toOfferUpdate({ ...state, rate, agentCommissionPercent: commission?.percent })
  const written = await write(offerId, update, session)
  if (!written.ok) return refuse('errorTitle', failureText(written, t(`${alerts}.saveError`)))
  const pictures = await keepScreenOn(() => sendPictures(editor, form, session))
  if (typeof pictures === 'string') {
    // Some of them may be there.
    tellListingChanged(offerId)
    return refuse('errorTitle', pictures)
  }

  const { hasNumbers } = written
  const { apartmentNumber, landRegistryNumber } = hasNumbers ? form : state.saved
  editor.setState({ saved: { ...form, ...pictures, apartmentNumber, landRegistryNumber } })
  if (hasNumbers) await renewLegalCheck(state, session)

  const stored = await loadOwnView(offerId, session)
  tellListingChanged(offerId, stored.ok ? stored.value : null)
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

/** Null for accounts that take none. A percent of null declares none. */
function readCommission({
  commission,
  price,
}: OfferEditForm): AgentCommissionValidation | { ok: true; percent: null } | null {
  if (!isAgentCommissionAccount(useAuthStore.getState().user)) return null
  const { mode = 'percent', percent, amount } = commission
  const isAmount = mode === 'amount' && amount.trim() !== ''
  if (!percent.trim() && !isAmount) return { ok: true, percent: null }
  // A rounded amount that still belongs to the percent doesn't change it.
  const isUnchanged = isAmount && commitCommissionAmountDraft(commission, price) === commission
  return resolveAgentCommissionPercentForSave({
    mode: isUnchanged ? 'percent' : mode,
    percentRaw: percent,
    amountRaw: amount,
    priceRaw: price,
  })
}

/** What follows from other fields, for an owner who saves while one of them still has the focus. */
function settleForm(editor: Editor, rate: number) {
  const { offer } = editor.getState()
  changeForm(editor, form => {
    const { commission, price, area, plotArea } = form
    const commit = commission.mode === 'amount' ? commitCommissionAmountDraft : commitCommissionPercentDraft
    const home = {
      ...form,
      transactionType: readTransactionType(offer.transactionType),
      propertyType: normalizeOfferPropertyType(offer.propertyType),
      city: readText(offer.city),
      street: readText(firstFilled(offer.street, offer.addressStreet)),
    }
    return {
      commission: commit(commission, price),
      plotArea: isPlot(offer) ? area : plotArea,
      description: describeAs(home, form.description, rate),
    }
  })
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

/** New numbers end the check of the old ones. Whoever is refused can ask again on the listing's page. */
async function renewLegalCheck({ offerId, offer, form, saved }: EditorState, session: UserSession) {
  const landRegistryNumber = form.landRegistryNumber.trim()
  const apartmentNumber = form.apartmentNumber.trim()
  const isNew = landRegistryNumber !== saved.landRegistryNumber || apartmentNumber !== saved.apartmentNumber
  if (!isNew || !landRegistryNumber || !apartmentNumber || !isPolandLocationDraft(offer)) return
  await requestLegalVerification(offerId, { landRegistryNumber, apartmentNumber }, session)
}
