import { useI18n } from '@/core/i18n'
import { type Auction, standingIn } from '@/domain/events'
import { Text } from '@/ui'

/** The status of the user's own bids, for lists. */
export function Standing({ auction }: { auction: Auction }) {
  const { t } = useI18n()
  const standing = standingIn(auction)
  if (!standing) return null
  return (
    <Text variant="label" color={standing === 'leading' || standing === 'won' ? 'success' : 'warning'}>
      {t(standing === 'leading' ? 'openHouse.live.yourOfferLeading' : `auction.event.${standing}`)}
    </Text>
  )
}
