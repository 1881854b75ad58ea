import Gavel from 'lucide-react-native/icons/gavel'

import { useI18n } from '@/core/i18n'
import { useAuthStore } from '@/core/session'
import { toPhoneTime, useAuction } from '@/data/auctions'
import { type Auction } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { ListingRow } from '@/listing-ui'

import { AUCTION_COLOR } from '../auctions/auctionColor'
import { Standing } from '../auctions/Standing'
import { useAuctionPhase } from '../auctions/useAuctionPhase'
import { formatBidCount, formatOpenHouseLiveDateShort, formatPlace } from '../shared/formatters'
import { ScrollingNewsLine } from '../shared/ScrollingNewsLine'
import { BidRow, type TypedBids } from './BidRow'
import { CountdownStrip } from './CountdownStrip'

type AuctionCardProps = {
  auction: Auction
  /** Distance from the user. */
  distance: string | null
  typedBids: TypedBids
  onOpen: (id: number) => void
  /** The auction ended or was cancelled while the panel was open. */
  isOver?: boolean
}

/** For an auction that has left the list of running ones: loads its result from the service. */
export function EndedAuctionCard(props: AuctionCardProps) {
  const { data } = useAuction(props.auction.id)
  return <AuctionCard {...props} auction={data?.event ?? props.auction} isOver />
}

export function AuctionCard({ auction, distance, typedBids, onOpen, isOver = false }: AuctionCardProps) {
  const { t } = useI18n()
  const userId = useAuthStore(state => state.user?.id)
  const phaseByClock = useAuctionPhase(auction)
  const phase = isOver ? 'over' : phaseByClock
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
      // Users who can bid do so on the card, so a press opens nothing.
      onPress={canBid ? undefined : onOpen}
      top={
        <CountdownStrip
          target={isOver ? 0 : toPhoneTime(phase === 'toCome' ? startsAt : endsAt)}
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
