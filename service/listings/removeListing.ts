import { endWins } from '../auctions/wins'
import { endDealsOn } from '../deals/endings'
import { fromEach } from '../frame/records'
import { type Service } from '../frame/service'
import { tellOfEnd } from './lifecycle'
import { type Listing, filesOf } from './store'

/** Whoever waits for something there hears of it first, buyers with the reason. Gives the files that go along. */
export function removeListing(service: Service, listing: Listing, reason: string): (string | null)[] {
  endWins(service, listing, reason)
  const urls = [...fromEach('listing', [listing], filesOf).flat(), ...endDealsOn(service, listing, reason)]
  tellOfEnd(service, listing)
  service.db.run('DELETE FROM listings WHERE id = ?', listing.id)
  return urls
}
