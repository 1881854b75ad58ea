import { StyleSheet, View } from 'react-native'

import { formatDate } from '@/core/dates'
import { useI18n } from '@/core/i18n'
import { type Auction, type AuctionBid } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { openContactChat } from '@/features/messages'
import { Button, Card, Text, type Theme, useStyles } from '@/ui'

/** The latest bids. The host sees who made them, and can write to each. */
export function BidHistory({ auction: { recentBids, isHost } }: { auction: Auction }) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  if (recentBids.length === 0) return null
  return (
    <View style={styles.list}>
      <Text variant="heading">{t(isHost ? 'auction.event.bidHistory' : 'auction.event.recentBids')}</Text>
      {recentBids.map(bid => (
        <Bid key={bid.id} bid={bid} />
      ))}
    </View>
  )
}

function Bid({ bid }: { bid: AuctionBid }) {
  const { t } = useI18n()
  const { amount, currency, createdAt, bidderNumber, bidderId, isMine } = bid
  const bidder = bidderNumber === null ? bid.bidder : t('auction.event.bidder', { n: bidderNumber })
  const styles = useStyles(createStyles)
  const time = formatDate(createdAt, 'shortDayAndTime') ?? createdAt
  return (
    <Card style={[styles.bid, isMine && styles.mine]}>
      <View style={styles.texts}>
        <Text variant="strong" numberOfLines={1}>
          {bidder}
        </Text>
        <Text variant="caption">{t('auction.event.bidAt', { time })}</Text>
      </View>
      <Text variant="strong">{formatAmountWithCurrency(amount, currency)}</Text>
      {bidderId !== null && (
        <Button
          title={t('auction.event.writeToBidder')}
          label={`${t('auction.event.writeToBidder')}, ${bidder}`}
          kind="soft"
          size="small"
          onPress={() => void openContactChat({ peerUserId: bidderId, peerName: bidder })}
        />
      )}
    </Card>
  )
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    list: { gap: 8, marginTop: 8 },
    bid: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10, paddingHorizontal: 14 },
    mine: { borderWidth: 1.5, borderColor: colors.success },
    texts: { flex: 1 },
  })
