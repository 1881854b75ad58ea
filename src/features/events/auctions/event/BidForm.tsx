import Gavel from 'lucide-react-native/icons/gavel'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type Auction } from '@/domain/events'
import { formatAmountWithCurrency } from '@/domain/money'
import { Button, Card, Chip, Text } from '@/ui'

import { MoneyField } from '../../shared/MoneyField'
import { AUCTION_COLOR } from '../auctionColor'
import { useBid } from '../useBid'

/** Returns the minimum bid and three higher ones. Without a minimum increment, the step is 1 %, and at least 1000. */
function quickBids({ nextMinBid, minIncrement }: Pick<Auction, 'nextMinBid' | 'minIncrement'>): number[] {
  const step = minIncrement || Math.max(1000, Math.round(nextMinBid * 0.01))
  return [0, 1, 2, 5].map(steps => Math.ceil(nextMinBid + steps * step))
}

export function BidForm({ auction, typedBefore }: { auction: Auction; typedBefore?: string }) {
  const { t } = useI18n()
  const { nextMinBid, currency } = auction
  const { amount, setAmount, isBusy, submit } = useBid(auction, typedBefore)
  return (
    <Card style={styles.form}>
      <MoneyField
        label={t('auction.event.outbidCta')}
        value={amount}
        onChange={setAmount}
        currency={currency}
        hint={`${t('auction.event.nextMinBid')}: ${formatAmountWithCurrency(nextMinBid, currency)}`}
      />
      <Text variant="caption">{t('auction.event.quickBid')}</Text>
      <View style={styles.chips}>
        {quickBids(auction).map(bid => (
          <Chip
            key={bid}
            title={formatAmountWithCurrency(bid, currency)}
            color={AUCTION_COLOR}
            isSelected={amount === String(bid)}
            onPress={() => setAmount(String(bid))}
          />
        ))}
      </View>
      <Button
        title={t('auction.event.confirmBidBtn')}
        icon={Gavel}
        color={AUCTION_COLOR}
        isBusy={isBusy}
        onPress={submit}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
})
