import { type Db } from '../../lib/database'

/** Bids and visits that would be lost if the listing were closed. */
export const findBookings = (db: Db, listingId: number, now: number) =>
  db.one<{ bids: number; visits: number }>(
    `SELECT
       (SELECT count(*) FROM auctionBids JOIN auctions ON auctions.id = auctionId
        WHERE listingId = ?1 AND isCancelled = 0 AND endsAt > ?2) AS bids,
       (SELECT count(*) FROM openHouseReservations
        JOIN openHouseSlots ON openHouseSlots.id = slotId JOIN openHouses ON openHouses.id = eventId
        WHERE listingId = ?1 AND status = 'PUBLISHED' AND endsAt > ?2) AS visits`,
    listingId,
    now,
  )!
