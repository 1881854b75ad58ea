import Ban from 'lucide-react-native/icons/ban'
import Flag from 'lucide-react-native/icons/flag'
import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { leavePagesAboutSomebody } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { BlockUserSheet, ReportSheet } from '@/features/messages'
import { ActionMenu } from '@/ui'

import { useOfferPage } from '../load/offerPage'

/** Reports the listing, or blocks its seller. */
export function MoreMenu({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { t } = useI18n()
  const { listing, title, sellerId, seller } = useOfferPage()
  const viewerId = useAuthStore(state => state.user?.id)
  const [sheet, setSheet] = useState<'report' | 'block' | null>(null)
  const close = () => setSheet(null)
  const report = { title: t('offer.detail.moreMenu.report'), icon: Flag, onPress: () => setSheet('report') }
  const block = { title: t('offer.detail.moreMenu.block'), icon: Ban, onPress: () => setSheet('block') }
  return (
    <>
      <ActionMenu
        isOpen={isOpen}
        onClose={onClose}
        actions={sellerId !== null && sellerId !== viewerId ? [report, block] : [report]}
      />
      <ReportSheet
        visible={sheet === 'report'}
        onClose={close}
        targetType="offer"
        targetId={listing.id}
        targetLabel={t('offer.detail.reportTargetLabel', { title })}
      />
      <BlockUserSheet
        visible={sheet === 'block'}
        onClose={close}
        userId={sellerId}
        targetLabel={seller?.user.name || undefined}
        onBlocked={leavePagesAboutSomebody}
      />
    </>
  )
}
