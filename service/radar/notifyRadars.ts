import { type Db } from '../lib/database'
import { type ListingHook, type Service } from '../lib/service'
import { isOpen, isRelisted } from '../listings/rules'
import { type ListingRow } from '../listings/store'
import { RADAR_FACTS, isMatch } from './match'
import { type RadarPreference, findPreferences } from './preference'

export const notifyRadars: ListingHook = (service, listing) =>
  tell(service, listing, matchingRadars(service.db, listing))

/** Notifies users whose radar matches only since this change. New listings are announced by `notifyOfNewListings`. */
export function notifyRadarsOfChange(service: Service, before: ListingRow, after: ListingRow): void {
  if (RADAR_FACTS.every(fact => after[fact] === before[fact])) return
  if (!isOpen(after, service.clock.now()) || !isRelisted(after)) return
  const fitsNow = matchingRadars(service.db, after).filter(wanted => !isMatch(before, wanted))
  tell(service, after, fitsNow)
}

/** One push per user and listing, even if it returns to the market several times. */
function tell({ db, clock, outbox }: Service, listing: ListingRow, radars: readonly RadarPreference[]): void {
  for (const { userId } of radars) {
    db.insert('radarNotices', { userId, listingId: listing.id, sentAt: clock.now() })
    outbox.push({
      to: userId,
      title: 'Nowe dopasowanie w radarze',
      body: `${listing.title}, ${listing.city}`,
      data: { feature: 'radar_match', type: 'radar_match' },
      about: { listingId: listing.id, tie: 'match' },
    })
  }
}

/**
 * Active radars that match the listing, except those of its owner, of users who have blocked the owner, and of users who
 * negotiate it or were notified before.
 */
export const matchingRadars = (db: Db, listing: ListingRow) =>
  findPreferences(
    db,
    `userId <> ?1
       AND userId NOT IN (SELECT userId FROM blocks WHERE blockedUserId = ?1)
       AND userId NOT IN (SELECT userId FROM radarNotices WHERE listingId = ?2)
       AND userId NOT IN (SELECT buyerId FROM deals WHERE listingId = ?2 AND status IN ('INITIATED', 'AGREED'))`,
    listing.userId,
    listing.id,
  ).filter(wanted => wanted.pushNotifications && isMatch(listing, wanted))
