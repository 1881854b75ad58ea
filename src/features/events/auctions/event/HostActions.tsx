import { StyleSheet, View } from 'react-native'

import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { useI18n } from '@/core/i18n'
import { cancelAuctionEvent } from '@/data/auctions'
import { type Auction } from '@/domain/events'
import { Button, Pill, showDialog } from '@/ui'

import { AUCTION_COLOR } from '../auctionColor'
import { createAuctionCheck } from '../createAuctionCheck'

export function HostActions({ auction: { id } }: { auction: Auction }) {
  const { t } = useI18n()
  const { isBusy, run: cancel } = useTask(async () => {
    const isStillHere = createAuctionCheck()
    const yes = { text: t('auction.event.cancelAuction'), style: 'destructive' as const }
    const answer = await showDialog({
      title: t('auction.event.cancelAuction'),
      text: t('auction.event.confirmCancel'),
      buttons: [{ text: t('common.cancel'), style: 'cancel' }, yes],
      canDismiss: true,
    })
    if (answer !== yes || !isStillHere()) return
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
