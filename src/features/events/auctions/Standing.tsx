import { type TextKey, useI18n } from '@/core/i18n'
import { type Auction } from '@/data/auctions'
import { Text } from '@/ui'

/** What the end means to somebody who has bid; null until the service has told of it. */
export function describeEnd({ status, hasBid, isLeading, hasWinner }: Auction): TextKey | null {
  if (!hasBid || (status !== 'ENDED' && status !== 'CANCELLED')) return null
  if (status === 'CANCELLED') return 'auction.event.calledOff'
  if (!hasWinner) return 'auction.event.noWinner'
  return isLeading ? 'auction.event.won' : 'auction.event.lost'
}

/** In a list: how the reader's own bids stand. */
export function Standing({ auction }: { auction: Auction }) {
  const { t } = useI18n()
  const { isLeading, hasBid } = auction
  if (!hasBid) return null
  const end = describeEnd(auction)
  const isGood = isLeading && (end === null || end === 'auction.event.won')
  return (
    <Text variant="label" color={isGood ? 'success' : 'warning'}>
      {t(end ?? (isLeading ? 'openHouse.live.yourOfferLeading' : 'auction.event.outbid'))}
    </Text>
  )
}
