import Flag from 'lucide-react-native/icons/flag'
import Hourglass from 'lucide-react-native/icons/hourglass'
import TrendingDown from 'lucide-react-native/icons/trending-down'
import TrendingUp from 'lucide-react-native/icons/trending-up'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { type Auction } from '@/data/auctions'
import { openContactChat } from '@/features/messages'
import { ListingRow } from '@/listing-ui'
import { Banner, Button, FormScroll, SideBySide, useInsets } from '@/ui'

import { formatPlace } from '../../shared/formatters'
import { AUCTION_COLOR } from '../auctionColor'
import { describeEnd } from '../Standing'
import { useAuctionPhase } from '../useAuctionPhase'
import { BidForm } from './BidForm'
import { BidHistory } from './BidHistory'
import { Figures } from './Figures'
import { HostActions } from './HostActions'

type AuctionContentProps = {
  auction: Auction
  /** What a guest typed before he signed in. */
  bid?: string
}

export function AuctionContent({ auction, bid }: AuctionContentProps) {
  const { t } = useI18n()
  const insets = useInsets()
  const phase = useAuctionPhase(auction)
  const end = describeEnd(auction)
  const { offerId, title, photo, isHost, hostId, hostName, hasWinner } = auction
  const openListing = () => navigate('OfferDetail', { offerId })
  return (
    <FormScroll contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 32 }]}>
      <ListingRow
        id={offerId}
        title={title}
        photo={photo}
        place={formatPlace(auction)}
        highlight={`${t('auction.event.viewOffer')} →`}
        color={AUCTION_COLOR}
        onPress={openListing}
      />
      <Figures auction={auction} phase={phase} />
      {phase === 'toCome' && !isHost && (
        <Banner tone="warning" icon={Hourglass}>
          {t('auction.event.notStartedYet')}
        </Banner>
      )}
      <SideBySide>
        <Button
          title={t('auction.event.viewOffer')}
          kind="quiet"
          size="small"
          onPress={openListing}
          style={styles.way}
        />
        {!isHost && (
          <Button
            title={t('auction.event.contactHost')}
            kind="quiet"
            size="small"
            onPress={() => void openContactChat({ peerUserId: hostId, peerName: hostName })}
            style={styles.way}
          />
        )}
      </SideBySide>
      {!end && <StandingBanner auction={auction} />}
      {phase === 'over' && (
        <Banner
          icon={Flag}
          tone={end === 'auction.event.won' ? 'success' : undefined}
          title={t('auction.event.endedTitle')}
        >
          {end ? t(end) : hasWinner && t('auction.event.endedHint')}
        </Banner>
      )}
      {phase === 'running' && !isHost && <BidForm auction={auction} typedBefore={bid} />}
      {phase !== 'over' && isHost && <HostActions auction={auction} />}
      <BidHistory auction={auction} />
    </FormScroll>
  )
}

/** How the reader's own bids do. */
function StandingBanner({ auction: { isLeading, hasBid } }: { auction: Auction }) {
  const { t } = useI18n()
  if (isLeading) return <Banner tone="success" icon={TrendingUp} title={t('auction.event.leading')} />
  return hasBid && <Banner tone="warning" icon={TrendingDown} title={t('auction.event.outbid')} />
}

const styles = StyleSheet.create({
  // Room for two lines.
  way: { minHeight: 48 },
  content: { gap: 14, width: '100%', maxWidth: 600, alignSelf: 'center', paddingHorizontal: 16, paddingTop: 8 },
})
