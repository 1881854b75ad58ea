import { releaseWinners } from '../auctions/wins'
import { endDealsOn } from '../deals/endings'
import { mapSafely } from '../lib/records'
import { type Service } from '../lib/service'
import { closeListing } from './lifecycle'
import { type ListingRow, filesOf } from './store'

/** Deletes the listing after notifying winners, buyers and other users who wait for it. Returns the files to delete. */
export function removeListing(service: Service, listing: ListingRow, reason: string): (string | null)[] {
  releaseWinners(service, listing, reason)
  const urls = [...mapSafely('listing', [listing], filesOf).flat(), ...endDealsOn(service, listing, reason)]
  closeListing(service, listing, 'CLOSED')
  service.db.run('DELETE FROM listings WHERE id = ?', listing.id)
  return urls
}
