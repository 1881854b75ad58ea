import { t } from '@/core/i18n'
import { currentSession, type UserSession } from '@/core/query'
import { isSameUser } from '@/core/session'
import { archiveOwnOfferViaMobileAdmin, findCreatedOffer, fetchOwnListingRecord } from '@/data/listing'
import { isListingClosed, offerPhotos, readListing } from '@/domain/listing'
import { browserTabs } from '@/platform/browserTabs'
import { showDialog } from '@/ui'

import { onNewDraft } from '../draft/onNewDraft'
import { useOfferStore } from '../draft/store'
import { endPublication, getPublications, savePublication, type Publication } from './publications'

/** The names under which the open draft was sent, whatever its title was then. */
const triesAtDraft = new Set<string>()
onNewDraft(() => triesAtDraft.clear())

export const noteTry = (name: string) => triesAtDraft.add(name)

/** The open draft is published: what its earlier tries have left goes without a word, also after a restart. */
export async function replaceTries() {
  for (const [name, publication] of Object.entries(await getPublications()))
    if (triesAtDraft.has(name)) await savePublication(name, { ...publication, isReplaced: true })
}

/** Takes all that the user has begun to publish and what broke off from the market. What is still being sent stays. */
export async function withdrawInterrupted(session = currentSession()) {
  if (!session) return
  const titles: string[] = []
  for (const [name, { userId, title, isReplaced }] of Object.entries(await getPublications())) {
    if (userId !== session.userId) continue
    const outcome = await browserTabs.runExclusive(name, async () => {
      const { [name]: publication } = await getPublications()
      // Another window may have done it.
      return publication ? resolvePublication(name, publication, session) : 'nothing'
    })
    // Owners publish an open draft again: putting the withdrawn listing back as well would make a second one.
    const isDraftOpen = triesAtDraft.has(name) || title === useOfferStore.getState().draft.title
    if (outcome === 'withdrawn' && !isDraftOpen && !isReplaced) titles.push(title)
  }
  if (titles.length === 0 || !isSameUser(session.userId)) return
  void showDialog({
    title: t('addOffer.step6.alerts.brokenOff.title'),
    text: t('addOffer.step6.alerts.brokenOff.message', { titles: titles.join(', ') }),
  })
}

/** "unknown": nobody can tell yet whether anything of it is on the market. */
type Outcome = 'whole' | 'withdrawn' | 'nothing' | 'unknown'

/**
 * Ends a publication that broke off: a listing that has all its files after all stays, any other goes. A full device may
 * have no note of it.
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
  // The call may still be on its way when its answer was given up.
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
