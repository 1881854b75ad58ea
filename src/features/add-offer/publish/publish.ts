import { type Failure, type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { currentSession } from '@/core/query'
import { recordPositiveAppMoment } from '@/core/rating'
import { asRecord, firstText, isRecord } from '@/core/read'
import { isSameUser, useAuthStore } from '@/core/session'
import { createOffer, invalidateListing } from '@/data/listing'
import { getEurPlnRate } from '@/data/money'
import { submitOwnerLegalVerification } from '@/data/verification'
import { browserTabs } from '@/platform/browserTabs'
import { haptic } from '@/platform/haptics'
import { keepScreenOn } from '@/platform/screen'
import { showDialog } from '@/ui'

import { stopWriting } from '../description/writer'
import { type OfferDraft } from '../draft/draft'
import { useOfferStore } from '../draft/store'
import { failedText } from '../failedText'
import { waitForPhotos } from '../photos/pendingPhotos'
import { checkBeforePublishing, openStep, type Publisher } from './checks'
import { ownershipOf, toNewOffer } from './newOffer'
import { placeInCity, resolveLocationForCreate } from './placeToPublish'
import { endPublication, type Publication, savePublication } from './publications'
import { reportProgress, usePublishing } from './publishingStore'
import { retryOnce } from './retryOnce'
import { sendFiles } from './sendFiles'
import { markAttemptsReplaced, recordAttempt, resolvePublication, withdrawInterrupted } from './withdrawInterrupted'

export async function publishOffer() {
  if (usePublishing.getState().isBusy) return
  const { setNavigationGate } = useOfferStore.getState()
  usePublishing.setState({ isBusy: true, progress: null })
  // Locks the wizard on this step, because changes made now would be neither published nor kept.
  setNavigationGate(() => false)
  try {
    stopWriting()
    const { user } = useAuthStore.getState()
    await waitForPhotos()
    // Another user has a draft of their own.
    if (!isSameUser(user?.id)) return
    const { draft } = useOfferStore.getState()
    const publisher = await checkBeforePublishing(draft)
    if (publisher) await publish(draft, publisher)
  } finally {
    setNavigationGate(null)
    usePublishing.setState({ isBusy: false, progress: null })
  }
}

async function publish(draft: OfferDraft, publisher: Publisher) {
  reportProgress('addOffer.step6.publish.creating')
  haptic('heavy')
  const name = `${Date.now()}-${Math.random().toString(36).slice(2)}`
  recordAttempt(name)
  const published = await browserTabs.runShared(name, () => keepScreenOn(() => send(draft, name, publisher)))
  if (!published.ok) return isStillHere(publisher) && explainFailure(draft, published)

  // Listings of earlier attempts would stay beside the new one.
  await markAttemptsReplaced()
  await withdrawInterrupted(publisher)
  const isVerificationSent = await askForVerification(draft, published.value, publisher)
  invalidateListing(published.value)
  await useAuthStore.getState().refreshUser()
  if (!isStillHere(publisher)) return
  haptic('success')
  void recordPositiveAppMoment('offer_published')
  congratulate(isVerificationSent)
}

/**
 * `name` identifies the publication in device storage, for other browser tabs and as idempotency key, so that the
 * service creates only one listing. After a failure that listing is withdrawn.
 */
async function send(draft: OfferDraft, name: string, publisher: Publisher): Promise<Result<number>> {
  const { title, images, floorPlan } = draft
  const { rate } = await getEurPlnRate()
  const place = await resolveLocationForCreate(draft)
  const offer = toNewOffer(draft, { ...publisher, place, rate })
  const fileCount = images.length + Number(floorPlan !== null)
  const begun: Publication = { userId: publisher.userId, title, fileCount, startedAt: Date.now() }
  await savePublication(name, begun)

  const created = await retryOnce(() => createOffer(offer, name, publisher))
  if (!created.ok) {
    await giveUp(name, begun, publisher)
    return created
  }
  const id = created.value
  const publication = { ...begun, offerId: id }
  await savePublication(name, publication)
  const mistake = await sendFiles(draft, id, publisher)
  if (mistake === null) {
    await endPublication(name)
    return created
  }
  const outcome = await giveUp(name, publication, publisher)
  if (outcome === 'whole') return created
  const end = outcome === 'unknown' ? 'archiveFailed' : 'archived'
  const text = mistake + t(`addOffer.step6.alerts.publishError.${end}`, { id })
  return { ok: false, kind: 'refused', status: 0, text }
}

async function giveUp(name: string, publication: Publication, publisher: Publisher) {
  const outcome = await resolvePublication(name, publication, publisher)
  if (outcome === 'unknown' && isStillHere(publisher)) await savePublication(name, { ...publication, hasFailed: true })
  return outcome
}

/** Failures are ignored, because the owner can ask again on the listing's page. */
async function askForVerification(draft: OfferDraft, id: number, { token }: Publisher): Promise<boolean> {
  const { landRegistryNumber, apartmentNumber } = ownershipOf(draft)
  if (!landRegistryNumber || !apartmentNumber) return false
  const details = { landRegistryNumber, apartmentNumber, ownerNote: null }
  return (await submitOwnerLegalVerification(id, details, token)).ok
}

/** False once another user has signed in; true after a mere sign-out. */
const isStillHere = ({ userId }: Publisher) => (currentSession()?.userId ?? userId) === userId

function explainFailure(draft: OfferDraft, failure: Failure) {
  if (failure.code === 'NEEDS_USER_INPUT') return askForInput(draft, failure)
  haptic('error')
  void showDialog({
    title: t('addOffer.common.alerts.error.title'),
    text: failedText(failure, t('addOffer.step6.alerts.publishError.serverError')),
  })
}

function congratulate(isVerificationSent: boolean) {
  const texts = 'addOffer.step6.alerts.congratulations'
  const startAnew = () => {
    useOfferStore.getState().resetDraft()
    navigate('MainTabs', { screen: 'Radar' })
  }
  void showDialog({
    title: t(`${texts}.title`),
    text: t(isVerificationSent ? `${texts}.messageWithLegal` : `${texts}.messageDefault`),
    buttons: [{ text: t('addOffer.common.super'), onPress: startAnew }],
  })
}

/** The service needs an answer from the owner first, such as the city in which the pin lies. */
function askForInput(draft: OfferDraft, { text, data }: Failure) {
  const { issues } = asRecord(data)
  const all = Array.isArray(issues) ? issues.filter(isRecord) : []
  const suggestion = all.find(({ field, kind }) => field === 'city' && kind === 'suggest_replace')
  const city = firstText(suggestion, 'to')
  if (city) return suggestCity(draft, city, firstText(suggestion, 'message'))

  const messages = all.flatMap(issue => firstText(issue, 'message') ?? [])
  const isAboutArea = all.some(({ field }) => field === 'area')
  void showDialog({
    title: t('addOffer.step6.alerts.missingData.title'),
    text: messages.join('\n') || text,
    buttons: [{ text: t('addOffer.step6.alerts.missingData.fix'), onPress: () => openStep(isAboutArea ? 3 : 2) }],
  })
}

function suggestCity(draft: OfferDraft, city: string, message = t('addOffer.step6.alerts.otherCity.message')) {
  const useCity = () => {
    useOfferStore.getState().updateDraft(placeInCity(draft, city))
    void publishOffer()
  }
  void showDialog({
    title: t('addOffer.step6.alerts.otherCity.title'),
    text: `${message}\n\n${t('addOffer.step6.alerts.otherCity.question', { city })}`,
    buttons: [
      { text: t('addOffer.common.cancel'), style: 'cancel' },
      { text: t('addOffer.step6.alerts.otherCity.use', { city }), onPress: useCity },
    ],
  })
}
