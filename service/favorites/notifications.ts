import { type FavoriteNews } from '../lib/outbox'
import { processSafely } from '../lib/records'
import { type ListingHook, type ScheduledJob, type Service } from '../lib/service'
import { pushAboutListing } from '../listings/listingPush'
import { type ListingState, isOpen, isRelisted } from '../listings/rules'
import { type ListingRow, findListings } from '../listings/store'

export function notifyOfNewPrice(service: Service, listing: ListingRow, oldPricePln: number): void {
  if (!isOpen(listing, service.clock.now())) return
  const change = listing.pricePln < oldPricePln ? 'spadła' : 'wzrosła'
  notifyFans(service, listing, 'notifyPriceChange', `Cena oferty „${listing.title}” ${change}.`)
}

/** Not for a reserved home that is closed, because its reservation was announced. */
export const notifyFansOfLeaving: ListingHook = (service, listing, before) => {
  if (before.state === 'RESERVED') return
  const events: Partial<Record<ListingState, string>> = { ACTIVE: 'wygasła', RESERVED: 'została zarezerwowana' }
  notifyOfStatus(service, listing, events[listing.state] ?? 'nie jest już dostępna')
}

/** `event` is the Polish end of a sentence that starts with the listing. */
function notifyOfStatus(service: Service, listing: ListingRow, event: string): void {
  notifyFans(service, listing, 'notifyStatusChange', `Oferta „${listing.title}” ${event}.`)
}

/** Also notifies the owner, who wouldn't notice otherwise that the listing is no longer found. */
export const notifyOfExpiry: ScheduledJob = (service, now) => {
  const { db, outbox } = service
  const ended = findListings(db, 'isExpiryTold = 0 AND expiresAt <= ?', now)
  const note = ({ id }: ListingRow) => db.update('listings', id, { isExpiryTold: true })
  processSafely(db, 'listing', ended, note, listing => {
    if (listing.state !== 'ACTIVE') return
    service.listingLeft(listing, listing)
    pushAboutListing(outbox, listing.id, {
      to: listing.userId,
      title: 'Twoja oferta',
      body: `Oferta „${listing.title}” wygasła. Możesz opublikować ją ponownie.`,
    })
  })
}

/** Runs after `notifyRadars`, and skips users who were notified of this home before. */
export const notifyOfOpening: ListingHook = (service, listing) => {
  if (isRelisted(listing)) notifyOfStatus(service, listing, 'jest znów dostępna')
  const { db, clock, outbox } = service
  const fansOfSimilar = db.all<{ userId: number }>(
    `SELECT DISTINCT favorites.userId FROM favorites JOIN listings AS liked ON liked.id = listingId
     WHERE liked.city = ?1 AND liked.propertyType = ?2 AND liked.transactionType = ?3
       AND abs(liked.pricePln - ?4) <= 0.15 * liked.pricePln
       AND favorites.userId NOT IN (SELECT userId FROM favorites WHERE listingId = ?5)
       AND favorites.userId NOT IN (SELECT userId FROM radarNotices WHERE listingId = ?5)
       AND favorites.userId NOT IN (
         SELECT buyerId FROM deals WHERE listingId = ?5 AND status IN ('INITIATED', 'AGREED'))`,
    listing.city,
    listing.propertyType,
    listing.transactionType,
    listing.pricePln,
    listing.id,
  )
  for (const { userId } of fansOfSimilar) {
    const isSent = pushAboutListing(outbox, listing.id, {
      to: userId,
      from: listing.userId,
      tie: 'match',
      title: 'Podobna oferta',
      body: `Nowa oferta podobna do zapisanej: ${listing.title}`,
      favoriteNews: 'notifyNewSimilar',
    })
    if (isSent) db.insert('radarNotices', { userId, listingId: listing.id, sentAt: clock.now(), isSimilar: true })
  }
}

function notifyFans({ db, outbox }: Service, listing: ListingRow, favoriteNews: FavoriteNews, body: string): void {
  const fans = db.all<{ userId: number }>('SELECT userId FROM favorites WHERE listingId = ?', listing.id)
  for (const { userId } of fans)
    pushAboutListing(outbox, listing.id, {
      to: userId,
      from: listing.userId,
      tie: 'heart',
      title: 'Zapisana oferta',
      body,
      favoriteNews,
    })
}
