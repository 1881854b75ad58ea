import { useNow } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { serviceTime } from '@/data/auctions'
import { type Auction, auctionCountdownMs, formatAuctionCountdown } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { countdownUrgencyColor } from '@/domain/timeLeft'
import { FigureGrid, FigureTile } from '@/ui'

import { formatBidCount } from '../../shared/formatters'
import { type AuctionPhase } from '../useAuctionPhase'

type FiguresProps = { auction: Auction; phase: AuctionPhase }

/** The price, and the time to the start or to the end. */
export function Figures({ auction, phase }: FiguresProps) {
  const { t } = useI18n()
  const { price, currency, bidCount } = auction
  return (
    <FigureGrid>
      <FigureTile
        label={t('auction.event.currentPrice')}
        value={formatAmountWithCurrency(price, currency)}
        note={formatBidCount(bidCount)}
      />
      {phase === 'over' ? (
        <FigureTile value={t('auction.hub.statusEnded')} />
      ) : (
        <Countdown auction={auction} phase={phase} />
      )}
    </FigureGrid>
  )
}

/** Apart, for it is drawn each second. */
function Countdown({ auction, phase }: FiguresProps) {
  const { t } = useI18n()
  const msLeft = auctionCountdownMs(auction, serviceTime(useNow()))
  return (
    <FigureTile
      label={t(phase === 'running' ? 'auction.event.timeLeft' : 'auction.event.countdownToStart')}
      value={formatAuctionCountdown(msLeft)}
      color={countdownUrgencyColor(msLeft)}
      isColored
    />
  )
}
