import { type Failure, mayBeDone } from '@/core/api'
import { t } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { recordPositiveAppMoment } from '@/core/rating'
import { currentSession } from '@/core/query'
import { asRecord, firstText, isRecord } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { archiveOwnOfferViaMobileAdmin, createOffer, tellListingChanged } from '@/data/listing'
import { getEurPlnRate } from '@/data/money'
import { submitOwnerLegalVerification } from '@/data/verification'
import { haptic } from '@/platform/haptics'
import { windows } from '@/platform/windows'
import { showDialog } from '@/ui'

import { stopWriting } from '../description/writer'
import { type OfferDraft } from '../draft/draft'
import { useOfferStore } from '../draft/store'
import { failedText } from '../failedText'
import { photosAreIn } from '../photos/addPhotos'
import { checkBeforePublishing, openStep, type Publisher } from './checks'
import { ownershipOf, toNewOffer } from './newOffer'
import { placeInCity, resolveLocationForCreate } from './placeToPublish'
import { beginPublication, type NotedPublication, PUBLICATION } from './publications'
import { reportProgress, usePublishing } from './run'
import { sendFiles } from './sendFiles'
import { withdrawBrokenOff } from './withdrawBrokenOff'

/**
 * Publishes the draft as it is now, step by step. Whatever fails after the listing was made takes it off the market
 * again, so that the next try leaves no half of it beside the new one.
 */
export async function publishOffer() {
  if (usePublishing.getState().isBusy) return
  const { setNavigationGate } = useOfferStore.getState()
  usePublishing.setState({ isBusy: true, progress: null })
  // What would be changed now would be neither published nor kept.
  setNavigationGate(() => false)
  try {
    stopWriting()
    await photosAreIn()
    const { draft } = useOfferStore.getState()
    const publisher = await checkBeforePublishing(draft)
    if (!publisher) return
    // What an earlier try has left would stand beside the new listing.
    await withdrawBrokenOff()
    await windows.runBeside(PUBLICATION, () => sendOffer(draft, publisher))
  } finally {
    setNavigationGate(null)
    usePublishing.setState({ isBusy: false, progress: null })
  }
}

async function sendOffer(draft: OfferDraft, publisher: Publisher) {
  reportProgress('addOffer.step6.publish.creating')
  haptic('heavy')
  const { rate } = await getEurPlnRate()
  const place = await resolveLocationForCreate(draft)
  const offer = toNewOffer(draft, { ...publisher, place, rate })
  const { userId } = publisher
  const facts = { userId, title: offer.title, amount: offer.priceAmount, photoCount: draft.images.length }
  const publication = await beginPublication(facts)
  const created = await createOffer(offer, publisher)
  if (!created.ok) {
    if (!mayBeDone(created)) await publication.end()
    if (created.code === 'NEEDS_USER_INPUT' && isStillHere(publisher)) return askForInput(draft, created)
    return explainFailure(publisher, failedText(created, t('addOffer.step6.alerts.publishError.serverError')))
  }
  const id = created.value
  await publication.note({ offerId: id })
  const failure = await sendFiles(draft, id, publisher)
  if (failure !== null) return explainFailure(publisher, failure + (await withdraw(id, publication, publisher)))
  await publication.end()

  const isVerificationSent = await askForVerification(draft, id, publisher)
  tellListingChanged(id)
  await useAuthStore.getState().refreshUser()
  if (!isStillHere(publisher)) return
  haptic('success')
  void recordPositiveAppMoment('offer_published')
  congratulate(isVerificationSent)
}

/** Gives what became of it. What can't be withdrawn now stays noted for later. */
async function withdraw(id: number, publication: NotedPublication, { token }: Publisher): Promise<string> {
  await publication.note({ hasFailed: true })
  if (!(await archiveOwnOfferViaMobileAdmin(token, id)))
    return t('addOffer.step6.alerts.publishError.archiveFailed', { id })
  await publication.end()
  return t('addOffer.step6.alerts.publishError.archived')
}

/** Whoever is refused can ask again on the listing's page. */
async function askForVerification(draft: OfferDraft, id: number, { token }: Publisher): Promise<boolean> {
  const { landRegistryNumber, apartmentNumber } = ownershipOf(draft)
  if (!landRegistryNumber || !apartmentNumber) return false
  const details = { landRegistryNumber, apartmentNumber, ownerNote: null }
  return (await submitOwnerLegalVerification(id, details, token)).ok
}

/** Not whoever has signed in on the device since. */
const isStillHere = ({ userId }: Publisher) => (currentSession()?.userId ?? userId) === userId

function explainFailure(publisher: Publisher, text: string) {
  if (!isStillHere(publisher)) return
  haptic('error')
  void showDialog({ title: t('addOffer.common.alerts.error.title'), text })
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

/** The service wants something of the owner first, such as the city in which the pin lies. */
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
