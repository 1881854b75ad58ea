import { type Result } from '@/core/api'
import { fetchBookings, invalidateListing } from '@/data/listing'
import { type ListingStatusGroup } from '@/domain/listing'
import { haptic } from '@/platform/haptics'

import { confirmChange } from '../shared/confirmChange'
import { formatCount } from '../shared/formatCount'
import { runUnlessInFlight, useIsInFlight } from '../shared/inFlight'
import { showFailure } from '../shared/showFailure'
import { sendDecision, submitDecision } from '../shared/submitDecision'
import { type AdminListing, nameOfListing } from './adminListing'

/** Query key of all lists with listings to decide on. */
export const MODERATED_KEY = 'admin-moderated'

export type ListingDecision = 'ACTIVE' | 'REJECTED' | 'ARCHIVED'

const PATH = '/api/mobile/v1/admin/offers'

const nameOf = (id: number) => `listing ${id}`

export const useIsBeingDecided = (id: number): boolean => useIsInFlight(nameOf(id))

type Question = () => Promise<boolean>

/** Null if nothing was sent: another decision is in flight, or the administrator has cancelled. */
const decide = (id: number, send: () => Promise<Result>, ask: Question = async () => true) =>
  runUnlessInFlight(nameOf(id), async () => {
    if (!(await ask())) return null
    return submitDecision(MODERATED_KEY, async () => {
      const sent = await send()
      if (sent.ok) invalidateListing(id)
      return sent
    })
  })

/**
 * What the administrator saw. The service rejects the decision if the listing has left that list or has changed since,
 * or if another administrator has taken up the report behind the decision.
 */
type Seen = { seenStatus?: ListingStatusGroup; updatedAt?: string; reportId?: string; seenReportStatus?: string }

/**
 * The service rejects the return of a sold home with the code "SOLD", until the administrator confirms that the sale
 * fell through.
 */
type Known = Seen & { saleFellThrough?: true }

export function sendListingDecision(id: number, newStatus: ListingDecision, seen: Known, ask?: Question) {
  haptic('medium')
  return decide(id, () => sendDecision(PATH, { method: 'POST', body: { offerId: id, newStatus, ...seen } }), ask)
}

/** Bookings that others would lose with the listing, as text. Empty if there are none, null if the request fails. */
export async function findLosses(id: number, isReserved: boolean): Promise<string | null> {
  const { bids, visits, isKnown } = await fetchBookings(id)
  if (!isKnown) return null
  const losses = [
    isReserved && 'rezerwacja dla kupującego',
    bids > 0 && formatCount(bids, 'oferta w licytacji', 'oferty w licytacji', 'ofert w licytacji'),
    visits > 0 && formatCount(visits, 'zarezerwowana wizyta', 'zarezerwowane wizyty', 'zarezerwowanych wizyt'),
  ]
  return losses.filter(Boolean).join(' i ')
}

/** Asks only if others would lose something. */
async function askToArchive(listing: AdminListing): Promise<boolean> {
  const losses = await findLosses(listing.id, listing.isReserved)
  if (losses === null) {
    showFailure({}, 'Nie udało się zmienić statusu.')
    return false
  }
  const text = `Razem z ofertą „${nameOfListing(listing)}” przepadną: ${losses}.`
  return losses === '' || confirmChange('Archiwizować tę ofertę?', text, 'Archiwizuj')
}

export async function decideListing(listing: AdminListing, newStatus: ListingDecision, seenStatus: ListingStatusGroup) {
  const { id, updatedAt } = listing
  const seen = { seenStatus, updatedAt }
  const ask = newStatus === 'ARCHIVED' ? () => askToArchive(listing) : undefined
  let answer = await sendListingDecision(id, newStatus, seen, ask)
  if (answer?.ok === false && answer.code === 'SOLD') {
    if (!(await askAboutSale(listing))) return
    answer = await sendListingDecision(id, newStatus, { ...seen, saleFellThrough: true })
  }
  if (answer?.ok === false) showFailure(answer, 'Nie udało się zmienić statusu.')
}

const askAboutSale = (listing: AdminListing) =>
  confirmChange(
    `Ta nieruchomość jest już ${listing.isForRent ? 'wynajęta' : 'sprzedana'}`,
    `Transakcja „${nameOfListing(listing)}” jest zamknięta. Przywróć ofertę tylko wtedy, gdy nie doszła do skutku. Kupujący dostanie wiadomość.`,
    'Przywróć',
  )

export async function deleteListing(listing: Pick<AdminListing, 'id' | 'title'>, seenStatus: ListingStatusGroup) {
  const { id } = listing
  const text = `"${nameOfListing(listing)}" zostanie trwale usunięta wraz ze zdjęciami i powiązanymi danymi. Tej operacji nie można cofnąć.`
  if (!(await confirmChange('Usunąć ofertę bezpowrotnie?', text, 'Usuń'))) return
  haptic('heavy')
  const deleted = await decide(id, () => sendDecision(PATH, { method: 'DELETE', body: { offerId: id, seenStatus } }))
  if (deleted?.ok === false) showFailure(deleted, 'Nie udało się usunąć oferty.')
}
