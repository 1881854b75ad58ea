import Flag from 'lucide-react-native/icons/flag'

import { useI18n } from '@/core/i18n'
import { type Auction } from '@/data/auctions'
import { Banner } from '@/ui'

export function Ending({ auction: { hasWinner } }: { auction: Auction }) {
  const { t } = useI18n()
  return (
    <Banner icon={Flag} title={t('auction.event.endedTitle')}>
      {hasWinner ? t('auction.event.endedHint') : undefined}
    </Banner>
  )
}
