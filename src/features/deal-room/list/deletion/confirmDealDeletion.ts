import { isNetworkFailure } from '@/core/api'
import { t } from '@/core/i18n'
import { requestMobileDealDeletion } from '@/data/deals'
import { haptic } from '@/platform/haptics'
import { confirm, showDialog } from '@/ui'

import { useDealListSettings } from '../state/dealListSettings'
import { humanizeDealDeleteFailure } from './deleteFailure'

/** Deletes a deal after the user has confirmed it. The list keeps the deal until the service agrees. */
export async function confirmDealDeletion(dealId: number) {
  const isSure = await confirm({
    title: t('dealroom.list.deleteConfirm.title'),
    text: t('dealroom.list.deleteConfirm.message'),
    yes: t('common.delete'),
    isDestructive: true,
  })
  if (!isSure) return
  const deleted = await requestMobileDealDeletion(dealId)
  if (deleted.ok) {
    haptic('success')
    const { pinnedIds, toggleDealPin } = useDealListSettings.getState()
    if (pinnedIds.includes(dealId)) await toggleDealPin(dealId)
  } else if (isNetworkFailure(deleted)) {
    void showDialog({ title: t('common.error'), text: t('dealroom.list.deleteConfirm.connectionError') })
  } else {
    void showDialog({ title: t('dealroom.list.deleteConfirm.failed'), text: humanizeDealDeleteFailure(deleted) })
  }
}
