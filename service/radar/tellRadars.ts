import { type Db } from '../frame/database'
import { fromEach } from '../frame/records'
import { type ListingReaction, type Service } from '../frame/service'
import { comesBack, isOpen } from '../listings/rules'
import { type Listing } from '../listings/store'
import { isMatch } from './match'
import { type RadarPreference } from './preference'

export const tellRadars: ListingReaction = (service, listing) =>
  tell(service, listing, matchingRadars(service.db, listing))

/** A lower price, or another fact, may make a home fit that didn't. Of a new one radars hear later. */
export function tellRadarsOfChange(service: Service, before: Listing, after: Listing): void {
  if (!isOpen(after, service.clock.now()) || !comesBack(after)) return
  tell(
    service,
    after,
    matchingRadars(service.db, after, wanted => !isMatch(before, wanted)),
  )
}

/** One push for each user and listing, however often it comes back to the market. */
function tell({ db, clock, outbox }: Service, listing: Listing, users: readonly number[]): void {
  for (const userId of users) {
    db.insert('radarNotices', { userId, listingId: listing.id, sentAt: clock.now() })
    outbox.push({
      to: userId,
      title: 'Nowe dopasowanie w radarze',
      body: `${listing.title}, ${listing.city}`,
      data: { feature: 'radar_match', type: 'radar_match' },
    })
  }
}

/** Users whose radar is on and finds the listing, but for its owner, those who blocked the owner and those who know. */
export function matchingRadars(db: Db, listing: Listing, isNews: (wanted: RadarPreference) => boolean = () => true) {
  const rows = db.all<{ id: number; preference: string }>(
    `SELECT userId AS id, preference FROM radarPreferences WHERE userId <> ?1
       AND userId NOT IN (SELECT userId FROM blocks WHERE blockedUserId = ?1)
       AND userId NOT IN (SELECT userId FROM radarNotices WHERE listingId = ?2)`,
    listing.userId,
    listing.id,
  )
  const isFound = (wanted: RadarPreference) => wanted.pushNotifications && isMatch(listing, wanted) && isNews(wanted)
  return fromEach('radar', rows, ({ id, preference }) => (isFound(JSON.parse(preference)) ? [id] : [])).flat()
}
