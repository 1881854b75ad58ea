import { type ListingReaction, type Service } from '../frame/service'
import { pushAboutListing } from '../listings/listingPush'
import { AHEAD, type OpenHouse, findOpenHouses } from './store'

/** Takes the event back and tells everybody who was still to come. */
export function cancelOpenHouse({ db, clock, outbox }: Service, event: OpenHouse): void {
  db.update('openHouses', event.id, { status: 'CANCELLED' })
  const guests = db.all<{ userId: number }>(
    `SELECT DISTINCT userId FROM openHouseReservations JOIN openHouseSlots ON openHouseSlots.id = slotId
     WHERE eventId = ? AND endsAt > ?`,
    event.id,
    clock.now(),
  )
  for (const { userId } of guests)
    pushAboutListing(outbox, event.listingId, {
      to: userId,
      title: 'Dzień otwarty',
      body: 'Dzień otwarty, na który masz rezerwację, został odwołany.',
    })
}

export const cancelOpenHouses: ListingReaction = (service, listing) => {
  const events = findOpenHouses(service.db, `listingId = ? AND ${AHEAD}`, listing.id, service.clock.now())
  events.forEach(event => cancelOpenHouse(service, event))
}
