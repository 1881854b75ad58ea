import Gavel from 'lucide-react-native/icons/gavel'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { type Auction, toPhoneTime } from '@/data/auctions'
import { formatAmountWithCurrency } from '@/domain/money'
import { ListingRow } from '@/listing-ui'
import { Text } from '@/ui'

import { AUCTION_COLOR } from '../auctions/auctionColor'
import { useAuctionPhase } from '../auctions/useAuctionPhase'
import { formatBidCount, formatOpenHouseLiveDateShort, formatPlace } from '../shared/formatters'
import { ScrollingNewsLine } from '../shared/ScrollingNewsLine'
import { BidRow, type TypedBids } from './BidRow'
import { CountdownStrip } from './CountdownStrip'

type AuctionCardProps = {
  auction: Auction
  /** From the user. */
  distance: string | null
  typedBids: TypedBids
  onOpen: (id: number) => void
}

export function AuctionCard({ auction, distance, typedBids, onOpen }: AuctionCardProps) {
  const { t } = useI18n()
  const userId = useAuthStore(state => state.user?.id)
  const phase = useAuctionPhase(auction)
  const { id, title, photo, startsAt, endsAt, price, currency, bidCount, description, isHost } = auction
  const canBid = phase === 'running' && !isHost
  const hint =
    phase === 'toCome'
      ? t('openHouse.live.auctionStartsHint', { date: formatOpenHouseLiveDateShort(startsAt) })
      : phase === 'running' && t('openHouse.live.auctionLiveHint')
  const news = [hint, description].filter(Boolean).join(' ◆ ')
  return (
    <ListingRow
      id={id}
      title={title}
      photo={photo}
      icon={Gavel}
      color={AUCTION_COLOR}
      place={[formatPlace(auction), distance].filter(Boolean).join(' · ')}
      highlight={`${t('openHouse.live.currentAuctionPrice')}: ${formatAmountWithCurrency(price, currency)}`}
      note={formatBidCount(bidCount)}
      state={<Standing auction={auction} />}
      // Who can bid does it here.
      onPress={canBid ? undefined : onOpen}
      top={
        <CountdownStrip
          target={toPhoneTime(phase === 'toCome' ? startsAt : endsAt)}
          isEnd={phase !== 'toCome'}
          isLive={phase === 'running'}
          color={AUCTION_COLOR}
        />
      }
    >
      {canBid && <BidRow key={`${id}-${userId}`} auction={auction} typedBids={typedBids} />}
      {news !== '' && <ScrollingNewsLine text={news} height={22} pxPerSec={36} />}
    </ListingRow>
  )
}

/** How the user's own bids stand. */
function Standing({ auction: { isLeading, hasBid } }: { auction: Auction }) {
  const { t } = useI18n()
  if (!isLeading && !hasBid) return null
  return (
    <Text variant="label" color={isLeading ? 'success' : 'warning'}>
      {t(isLeading ? 'openHouse.live.yourOfferLeading' : 'auction.event.outbid')}
    </Text>
  )
}
