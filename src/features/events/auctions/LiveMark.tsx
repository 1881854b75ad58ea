import { View } from 'react-native'

import { useI18n } from '@/core/i18n'
import { type Auction } from '@/domain/events'
import { Pill } from '@/ui'

import { useAuctionPhase } from './useAuctionPhase'

/** Visible only while the auction is running. */
export function LiveMark({ auction }: { auction: Auction }) {
  const { t } = useI18n()
  if (useAuctionPhase(auction) !== 'running') return null
  return (
    <View>
      <Pill title={t('auction.event.live')} color="danger" isFilled />
    </View>
  )
}
