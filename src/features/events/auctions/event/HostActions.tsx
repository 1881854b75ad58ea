import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { cancelAuctionEvent } from '@/data/auctions'
import { type Auction } from '@/domain/events'
import { Button, confirm, Pill, showDialog } from '@/ui'

import { AUCTION_COLOR } from '../auctionColor'
import { createAuctionCheck } from '../createAuctionCheck'

export function HostActions({ auction: { id } }: { auction: Auction }) {
  const { t } = useI18n()
  const { isBusy, run: cancel } = useTask(async () => {
    const isStillHere = createAuctionCheck()
    const cta = t('auction.event.cancelAuction')
    const text = t('auction.event.confirmCancel')
    if (!(await confirm({ title: cta, text, yes: cta, isDestructive: true })) || !isStillHere()) return
    const cancelled = await cancelAuctionEvent(id)
    if (!cancelled.ok) void showDialog({ title: t('auction.event.title'), text: failureText(cancelled) })
  })
  return (
    <View style={styles.actions}>
      <Pill title={t('auction.event.hostBadge')} color={AUCTION_COLOR} size="large" />
      <Button
        title={t('auction.event.cancelAuction')}
        kind="outline"
        size="small"
        color="danger"
        isBusy={isBusy}
        onPress={cancel}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
})
