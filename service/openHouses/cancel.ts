/*
 * Marks open houses as cancelled and pushes a message to the guests booked into them. Both exports
 * only choose the events, either one given event or the upcoming ones of a listing, and pass them
 * to the same private function.
 */
import { type ListingHook, type Service } from '../lib/service'
import { pushAboutListing } from '../listings/listingPush'
import { type ListingRow, findListing } from '../listings/store'
import { type OpenHouse, UPCOMING, findOpenHouses } from './store'

export const cancelOpenHouse = (service: Service, event: OpenHouse) =>
  cancel(service, findListing(service.db, event.listingId)!, [event])

export const cancelOpenHouses: ListingHook = (service, listing) =>
  cancel(service, listing, findOpenHouses(service.db, `listingId = ? AND ${UPCOMING}`, listing.id, service.clock.now()))

function cancel({ db, clock, outbox }: Service, listing: ListingRow, events: readonly OpenHouse[]): void {
  for (const { id } of events) {
    db.update('openHouses', id, { status: 'CANCELLED' })
    // Only guests whose slot is still running or ahead are told. At 12:00, a guest booked for
    // 10:00 to 11:00 hears nothing, and one booked for 13:00 does.
    const booked = db.all<{ userId: number }>(
      `SELECT userId FROM openHouseReservations JOIN openHouseSlots ON openHouseSlots.id = slotId
       WHERE eventId = ? AND endsAt > ?`,
      id,
      clock.now(),
    )
    for (const { userId } of booked)
      pushAboutListing(outbox, listing.id, {
        to: userId,
        tie: 'visit',
        title: listing.title,
        body: 'Dzień otwarty, na który masz rezerwację, został odwołany.',
      })
  }
}
