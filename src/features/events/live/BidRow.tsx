import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type Auction } from '@/domain/events'
import { Button } from '@/ui'

import { AUCTION_COLOR } from '../auctions/auctionColor'
import { useBid } from '../auctions/useBid'
import { MoneyField } from '../shared/MoneyField'

/** Typed bids by auction id. They are kept here, because the list recycles rows that scroll away. */
export type TypedBids = Map<number, string | null>

/** Lets users bid without leaving the list. */
export function BidRow({ auction, typedBids }: { auction: Auction; typedBids: TypedBids }) {
  const { t } = useI18n()
  const { id, currency } = auction
  const { amount, typed, setAmount, isBusy, submit } = useBid(auction, typedBids.get(id))
  useEffect(() => void typedBids.set(id, typed), [typedBids, id, typed])
  return (
    <View style={styles.row}>
      <MoneyField
        label={t('openHouse.live.outbidCta')}
        value={amount}
        onChange={setAmount}
        currency={currency}
        style={styles.field}
      />
      <Button
        title={t('auction.event.confirmBidBtn')}
        color={AUCTION_COLOR}
        isBusy={isBusy}
        onPress={submit}
        style={styles.button}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  field: { flex: 1 },
  button: { minWidth: 110 },
})
