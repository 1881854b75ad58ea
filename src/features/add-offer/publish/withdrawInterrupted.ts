import { t } from '@/core/i18n'
import { currentSession, type UserSession } from '@/core/query'
import { isSameUser } from '@/core/session'
import { archiveOwnOfferViaMobileAdmin, fetchOwnListingRecord, findCreatedOffer } from '@/data/listing'
import { isListingClosed, offerPhotos, readListing } from '@/domain/listing'
import { browserTabs } from '@/platform/browserTabs'
import { showDialog } from '@/ui'

import { onNewDraft } from '../draft/onNewDraft'
import { useOfferStore } from '../draft/store'
import { endPublication, getPublications, type Publication, savePublication } from './publications'

/** Names of all attempts to publish the open draft, even under another title. */
const draftAttempts = new Set<string>()
onNewDraft(() => draftAttempts.clear())

export const recordAttempt = (name: string) => draftAttempts.add(name)

/** Once the open draft is published, its earlier attempts are withdrawn without a dialog, also after a restart. */
export async function markAttemptsReplaced() {
  for (const [name, publication] of Object.entries(await getPublications()))
    if (draftAttempts.has(name)) await savePublication(name, { ...publication, isReplaced: true })
}

/** Withdraws all interrupted publications of the user. Those still being uploaded stay. */
export async function withdrawInterrupted(session = currentSession()) {
  if (!session) return
  const titles: string[] = []
  for (const [name, { userId, title, isReplaced }] of Object.entries(await getPublications())) {
    if (userId !== session.userId) continue
    const outcome = await browserTabs.runExclusive(name, async () => {
      const { [name]: publication } = await getPublications()
      // Another browser tab may have done it.
      return publication ? resolvePublication(name, publication, session) : 'nothing'
    })
    // Owners publish an open draft again. If they also restored the withdrawn listing, there would be two.
    const isDraftOpen = draftAttempts.has(name) || title === useOfferStore.getState().draft.title
    if (outcome === 'withdrawn' && !isDraftOpen && !isReplaced) titles.push(title)
  }
  if (titles.length === 0 || !isSameUser(session.userId)) return
  void showDialog({
    title: t('addOffer.step6.alerts.brokenOff.title'),
    text: t('addOffer.step6.alerts.brokenOff.message', { titles: titles.join(', ') }),
  })
}

/** `unknown` while it can't be determined whether the listing is on the market. */
type Outcome = 'whole' | 'withdrawn' | 'nothing' | 'unknown'

/**
 * Ends an interrupted publication: a listing with all its files stays, any other is withdrawn. `publication` is passed
 * in, because a device with full storage may not have saved it.
 */
export async function resolvePublication(
  name: string,
  publication: Publication,
  session: UserSession,
): Promise<Outcome> {
  const outcome = await settleListing(name, publication, session)
  if (outcome !== 'unknown') await endPublication(name)
  return outcome
}

const HOUR = 3_600_000

async function settleListing(name: string, publication: Publication, session: UserSession): Promise<Outcome> {
  const { offerId, startedAt, fileCount, hasFailed } = publication
  const created = offerId ? ({ ok: true, value: offerId } as const) : await findCreatedOffer(name, session)
  if (!created.ok) return 'unknown'
  // The create request may still arrive after the app has stopped waiting for its response.
  if (created.value === null) return Date.now() - startedAt > HOUR ? 'nothing' : 'unknown'

  const answer = await fetchOwnListingRecord(created.value, session)
  if (!answer.ok) return answer.kind === 'unknownPath' ? 'nothing' : 'unknown'
  const { value: offer } = answer
  const listing = readListing(offer)
  if (!listing || isListingClosed(listing)) return 'nothing'
  const files = offerPhotos(offer).length + Number(Boolean(offer.floorPlanUrl))
  if (files >= fileCount && !hasFailed) return 'whole'
  return (await archiveOwnOfferViaMobileAdmin(session.token, created.value)) ? 'withdrawn' : 'unknown'
}
