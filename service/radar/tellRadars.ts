import { type Db } from '../frame/database'
import { type ListingReaction } from '../frame/service'
import { publicTitle } from '../listings/offer'
import { type Listing } from '../listings/store'
import { isMatch } from './match'
import { type RadarPreference } from './preference'

/** One push for each user and listing, however often it comes back to the market. */
export const tellRadars: ListingReaction = ({ db, clock, outbox }, listing) => {
  for (const userId of matchingRadars(db, listing)) {
    db.insert('radarNotices', { userId, listingId: listing.id, sentAt: clock.now() })
    outbox.push({
      to: userId,
      title: 'Nowe dopasowanie w radarze',
      body: `${publicTitle(listing)}, ${listing.city}`,
      data: { feature: 'radar_match', type: 'radar_match' },
    })
  }
}

/** Users whose radar is on and finds the listing, but for its owner, those who blocked the owner and those who know. */
export function matchingRadars(db: Db, listing: Listing): number[] {
  const rows = db.all<{ preference: string }>(
    `SELECT preference FROM radarPreferences WHERE userId <> ?1
       AND userId NOT IN (SELECT userId FROM blocks WHERE blockedUserId = ?1)
       AND userId NOT IN (SELECT userId FROM radarNotices WHERE listingId = ?2)`,
    listing.userId,
    listing.id,
  )
  return rows
    .map(({ preference }) => JSON.parse(preference) as RadarPreference)
    .filter(wanted => wanted.pushNotifications && isMatch(listing, wanted))
    .map(({ userId }) => userId)
}
