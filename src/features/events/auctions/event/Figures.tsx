import { useNow } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { serverTime } from '@/data/auctions'
import { type Auction, auctionCountdownMs, formatAuctionCountdown } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { countdownUrgencyColor } from '@/domain/timeLeft'
import { StatGrid, StatTile } from '@/ui'

import { formatBidCount } from '../../shared/formatters'
import { type AuctionPhase } from '../useAuctionPhase'

type FiguresProps = { auction: Auction; phase: AuctionPhase }

/** The price, and the time to the start or to the end. */
export function Figures({ auction, phase }: FiguresProps) {
  const { t } = useI18n()
  const { price, currency, bidCount } = auction
  return (
    <StatGrid>
      <StatTile
        label={t('auction.event.currentPrice')}
        value={formatAmountWithCurrency(price, currency)}
        note={formatBidCount(bidCount)}
      />
      {phase === 'over' ? (
        <StatTile value={t('auction.hub.statusEnded')} />
      ) : (
        <Countdown auction={auction} phase={phase} />
      )}
    </StatGrid>
  )
}

/** A component of its own, because it re-renders each second. */
function Countdown({ auction, phase }: FiguresProps) {
  const { t } = useI18n()
  const msLeft = auctionCountdownMs(auction, serverTime(useNow()))
  return (
    <StatTile
      label={t(phase === 'running' ? 'auction.event.timeLeft' : 'auction.event.countdownToStart')}
      value={formatAuctionCountdown(msLeft)}
      color={countdownUrgencyColor(msLeft)}
      isColored
    />
  )
}
