import { type Db } from '../frame/database'
import { orNull, read, text } from '../frame/fields'
import { refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { isoOrNull } from '../frame/time'
import { type LegalStatus, type Listing } from './store'

interface LegalCheck {
  status: Exclude<LegalStatus, 'NONE'>
  ownerNote: string | null
  submittedAt: number
  reviewedAt: number | null
  reviewedByName: string | null
  reasonCode: string | null
  reasonText: string | null
}

/** How far the check of the listing's land-register number is. */
export function legalVerification(db: Db, { id, landRegistryNumber, apartmentNumber }: Listing) {
  const check = db.one<LegalCheck>('SELECT * FROM legalChecks WHERE listingId = ?', id)
  const { reasonCode, reasonText } = check ?? {}
  return {
    offerId: id,
    status: check?.status ?? 'NONE',
    isLegalSafeVerified: check?.status === 'VERIFIED',
    landRegistryNumber,
    apartmentNumber,
    submittedAt: isoOrNull(check?.submittedAt ?? null),
    reviewedAt: isoOrNull(check?.reviewedAt ?? null),
    reviewedByName: check?.reviewedByName ?? null,
    rejection: reasonCode ? { reasonCode, reasonText: reasonText ?? null } : null,
  }
}

/** Asks the administrators to compare the listing with the land register; a new request takes the old one's place. */
export function submitLegalCheck({ db, clock, outbox }: Service, listing: Listing, body: Record<string, unknown>) {
  const { ownerNote, ...numbers } = read(body, {
    landRegistryNumber: text({ max: 40 }),
    apartmentNumber: text({ max: 20 }),
    ownerNote: orNull(text({ max: 1000 })),
  })
  if (!/^[A-Z]{2}[A-Z0-9]{2}\/\d{8}\/\d$/.test(numbers.landRegistryNumber))
    throw refuse.invalid('Podaj numer księgi wieczystej w postaci WA4M/00012345/6.')
  if (listing.legalStatus === 'VERIFIED') throw refuse.invalid('Ta oferta jest już sprawdzona w księdze wieczystej.')
  db.update('listings', listing.id, numbers)
  db.run('DELETE FROM legalChecks WHERE listingId = ?', listing.id)
  db.insert('legalChecks', { listingId: listing.id, status: 'PENDING', ownerNote, submittedAt: clock.now() })
  if (listing.legalStatus !== 'PENDING')
    outbox.pushToAdmins('Nowa weryfikacja księgi wieczystej czeka na sprawdzenie.', listing.userId)
  return legalVerification(db, { ...listing, ...numbers })
}
