import { create } from 'zustand'

import { type Result } from '@/core/api'
import { requestAsUser } from '@/core/query'
import { tellListingChanged } from '@/data/listing'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

import { carryOut } from '../shared/carryOut'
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

export function sendListingDecision(id: number, newStatus: ListingDecision) {
  haptic('medium')
  return decide(id, () => requestAsUser(PATH, { method: 'POST', body: { offerId: id, newStatus } }))
}

export async function decideListing(id: number, newStatus: ListingDecision) {
  const answer = await sendListingDecision(id, newStatus)
  if (answer?.ok === false) tellFailure(answer, 'Nie udało się zmienić statusu.')
}

export async function deleteListing(listing: Pick<AdminListing, 'id' | 'title'>) {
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
  const deleted = await decide(id, () => requestAsUser(PATH, { method: 'DELETE', body: { offerId: id } }))
  if (deleted?.ok === false) tellFailure(deleted, 'Nie udało się usunąć oferty.')
}
