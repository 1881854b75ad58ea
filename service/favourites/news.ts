import { type FavouriteNews } from '../frame/outbox'
import { type DueWork, type ListingReaction, type Service } from '../frame/service'
import { pushAboutListing } from '../listings/listingPush'
import { publicTitle } from '../listings/offer'
import { comesBack, isOpen } from '../listings/rules'
import { type Listing, findListings } from '../listings/store'

export function tellOfNewPrice(service: Service, listing: Listing, oldPricePln: number): void {
  if (!isOpen(listing, service.clock.now())) return
  const change = listing.pricePln < oldPricePln ? 'spadła' : 'wzrosła'
  tellFans(service, listing, 'notifyPriceChange', `Cena oferty „${publicTitle(listing)}” ${change}.`)
}

/** The text says what happened to the listing. */
export function tellOfStatus(service: Service, listing: Listing, event: string): void {
  tellFans(service, listing, 'notifyStatusChange', `Oferta „${publicTitle(listing)}” ${event}.`)
}

/** Its owner hears of it, too: nothing else says that nobody finds the listing any more. */
export const tellOfExpiry: DueWork = (service, now) => {
  const { db, outbox } = service
  for (const listing of findListings(db, 'isExpiryTold = 0 AND expiresAt <= ?', now)) {
    db.update('listings', listing.id, { isExpiryTold: true })
    if (listing.state !== 'ACTIVE') continue
    tellOfStatus(service, listing, 'wygasła')
    pushAboutListing(outbox, listing.id, {
      to: listing.userId,
      title: 'Twoja oferta',
      body: `Oferta „${listing.title}” wygasła. Możesz opublikować ją ponownie.`,
    })
  }
}

export const tellOfOpening: ListingReaction = (service, listing) => {
  if (comesBack(listing)) tellOfStatus(service, listing, 'jest znów dostępna')
  const { db, outbox } = service
  const fansOfSimilar = db.all<{ userId: number }>(
    `SELECT DISTINCT favourites.userId FROM favourites JOIN listings AS liked ON liked.id = listingId
     WHERE liked.city = ? AND liked.propertyType = ? AND liked.transactionType = ?
       AND abs(liked.pricePln - ?) <= 0.15 * liked.pricePln
       AND favourites.userId NOT IN (SELECT userId FROM favourites WHERE listingId = ?)`,
    listing.city,
    listing.propertyType,
    listing.transactionType,
    listing.pricePln,
    listing.id,
  )
  for (const { userId } of fansOfSimilar)
    pushAboutListing(outbox, listing.id, {
      to: userId,
      from: listing.userId,
      title: 'Podobna oferta',
      body: `Nowa oferta podobna do zapisanej: ${publicTitle(listing)}`,
      favouriteNews: 'notifyNewSimilar',
    })
}

function tellFans({ db, outbox }: Service, listing: Listing, favouriteNews: FavouriteNews, body: string): void {
  const fans = db.all<{ userId: number }>('SELECT userId FROM favourites WHERE listingId = ?', listing.id)
  for (const { userId } of fans)
    pushAboutListing(outbox, listing.id, {
      to: userId,
      from: listing.userId,
      title: 'Zapisana oferta',
      body,
      favouriteNews,
    })
}
