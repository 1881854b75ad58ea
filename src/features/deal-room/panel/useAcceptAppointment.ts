import { failureText } from '@/core/api'
import { useTask } from '@/core/hooks'
import { t } from '@/core/i18n'
import { refetchDeal, sendDealAction } from '@/data/deals'
import { type DealEvent } from '@/domain/deals'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

/** Accepts the other side's date. Busy until the chat shows it, so that it can't be accepted twice. */
export const useAcceptAppointment = (dealId: number) =>
  useTask(async (_, { appointmentId }: DealEvent) => {
    haptic('light')
    if (appointmentId === null) {
      const text = t('dealroom.chat.errors.missingAppointmentId')
      return void showDialog({ title: t('dealroom.chat.alerts.missingAppointmentId'), text })
    }
    const message = t('dealroom.chat.acceptAppointmentMessage')
    const answer = await sendDealAction(dealId, {
      type: 'APPOINTMENT_RESPOND',
      appointmentId,
      decision: 'ACCEPT',
      message,
    })
    if (!answer.ok) {
      const text = failureText(answer, t('dealroom.chat.errors.acceptAppointment'))
      return void showDialog({ title: t('common.error'), text })
    }
    await refetchDeal(dealId)
    haptic('success')
  })
