import Flag from 'lucide-react-native/icons/flag'
import Hourglass from 'lucide-react-native/icons/hourglass'
import House from 'lucide-react-native/icons/house'
import TrendingDown from 'lucide-react-native/icons/trending-down'
import TrendingUp from 'lucide-react-native/icons/trending-up'
import { StyleSheet } from 'react-native'

import { useI18n } from '@/core/i18n'
import { navigate } from '@/core/navigation'
import { type Auction, standingIn } from '@/domain/events'
import { describeClosing } from '@/domain/listing'
import { openContactChat } from '@/features/messages'
import { ListingRow } from '@/listing-ui'
import { Banner, Button, SideBySide } from '@/ui'

import { EventScroll } from '../../shared/EventScroll'
import { formatPlace } from '../../shared/formatters'
import { AUCTION_COLOR } from '../auctionColor'
import { useAuctionPhase } from '../useAuctionPhase'
import { BidForm } from './BidForm'
import { BidHistory } from './BidHistory'
import { Figures } from './Figures'
import { HostActions } from './HostActions'

type AuctionContentProps = {
  auction: Auction
  /** What a guest typed before the sign-in. */
  bid?: string
}

export function AuctionContent({ auction, bid }: AuctionContentProps) {
  const { t } = useI18n()
  const phase = useAuctionPhase(auction)
  const standing = standingIn(auction)
  const end = standing === 'leading' || standing === 'outbid' ? null : standing
  const { offerId, title, photo, isHost, hostId, hostName, hasWinner, listingClosedAs } = auction
  const openListing = () => navigate('OfferDetail', { offerId })
  return (
    <EventScroll gap={14}>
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
      {standing === 'leading' && <Banner tone="success" icon={TrendingUp} title={t('auction.event.leading')} />}
      {standing === 'outbid' && <Banner tone="warning" icon={TrendingDown} title={t('auction.event.outbid')} />}
      {phase === 'over' && (
        <Banner icon={Flag} tone={standing === 'won' ? 'success' : undefined} title={t('auction.event.endedTitle')}>
          {end ? t(`auction.event.${end}`) : hasWinner && t('auction.event.endedHint')}
        </Banner>
      )}
      {/* A sold home was sold to this winner. */}
      {standing === 'won' && listingClosedAs && listingClosedAs !== 'SOLD' && (
        <Banner tone="warning" icon={House} title={describeClosing(listingClosedAs).headline} />
      )}
      {phase === 'running' && !isHost && <BidForm auction={auction} typedBefore={bid} />}
      {phase !== 'over' && isHost && <HostActions auction={auction} />}
      <BidHistory auction={auction} />
    </EventScroll>
  )
}

const styles = StyleSheet.create({
  // Room for two lines.
  way: { minHeight: 48 },
})
