import { create } from 'zustand'

import { type Result } from '@/core/api'
import { tellListingChanged } from '@/data/listing'
import { type ListingStatusGroup } from '@/domain/listing'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { carryOut, sendDecision } from '../shared/carryOut'
import { tellFailure } from '../shared/tellFailure'
import { type AdminListing, nameOfListing } from './adminListing'

/** Of every answer that holds listings to decide on. */
export const MODERATED_KEY = 'admin-moderated'

export type ListingDecision = 'ACTIVE' | 'REJECTED' | 'ARCHIVED'

const PATH = '/api/mobile/v1/admin/offers'

const useUnderWay = create<{ ids: readonly number[] }>()(() => ({ ids: [] }))

/** Until the lists show what became of the listing: a second decision would reach its owner as well. */
export const useIsBeingDecided = (id: number): boolean => useUnderWay(({ ids }) => ids.includes(id))

/** Null when nothing was sent, since another decision is on its way. */
async function decide(id: number, send: () => Promise<Result>): Promise<Result | null> {
  if (useUnderWay.getState().ids.includes(id)) return null
  useUnderWay.setState(({ ids }) => ({ ids: [...ids, id] }))
  const answer = await carryOut(MODERATED_KEY, async () => {
    const sent = await send()
    if (sent.ok) tellListingChanged(id)
    return sent
  })
  useUnderWay.setState(({ ids }) => ({ ids: ids.filter(other => other !== id) }))
  return answer
}

/** What the administrator saw. The service refuses when the listing has left that list, or has been changed since. */
type Seen = { seenStatus?: ListingStatusGroup; updatedAt?: string }

export function sendListingDecision(id: number, newStatus: ListingDecision, seen: Seen = {}) {
  haptic('medium')
  return decide(id, () => sendDecision(PATH, { method: 'POST', body: { offerId: id, newStatus, ...seen } }))
}

export async function decideListing(
  { id, updatedAt }: AdminListing,
  newStatus: ListingDecision,
  seenStatus: ListingStatusGroup,
) {
  const answer = await sendListingDecision(id, newStatus, { seenStatus, updatedAt })
  if (answer?.ok === false) tellFailure(answer, 'Nie udało się zmienić statusu.')
}

export async function deleteListing(listing: Pick<AdminListing, 'id' | 'title'>, seenStatus: ListingStatusGroup) {
  const { id } = listing
  const answer = await showDialog({
    title: 'Usunąć ofertę bezpowrotnie?',
    text: `"${nameOfListing(listing)}" zostanie trwale usunięta wraz ze zdjęciami i powiązanymi danymi. Tej operacji nie można cofnąć.`,
    buttons: [
      { text: 'Anuluj', style: 'cancel' },
      { text: 'Usuń', style: 'destructive' },
    ],
    canDismiss: true,
  })
  if (answer?.style !== 'destructive') return
  haptic('heavy')
  const deleted = await decide(id, () => sendDecision(PATH, { method: 'DELETE', body: { offerId: id, seenStatus } }))
  if (deleted?.ok === false) tellFailure(deleted, 'Nie udało się usunąć oferty.')
}
