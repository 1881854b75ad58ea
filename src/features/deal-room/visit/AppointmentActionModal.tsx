import Lock from 'lucide-react-native/icons/lock'

import { useI18n } from '@/core/i18n'
import { formatDealDate } from '@/domain/deals'
import { Banner, Pill, Sheet, TextField, ThemeProvider } from '@/ui'

import { DialogFooter } from '../dialogs/DialogFooter'
import { Timeline } from '../dialogs/Timeline'
import { WaitingBox } from '../dialogs/WaitingBox'
import { DatePicker } from './DatePicker'
import { PresentationCountdown } from './PresentationCountdown'
import { type AppointmentFormProps, useAppointmentForm } from './useAppointmentForm'

export type AppointmentActionModalProps = AppointmentFormProps & { visible: boolean }

/** Dialog to propose a date for the visit, or another date than the other side did. Closing it discards its state. */
export const AppointmentActionModal = ({ visible, ...form }: AppointmentActionModalProps) =>
  visible && (
    <ThemeProvider mode="dark">
      <AppointmentForm {...form} />
    </ThemeProvider>
  )

function AppointmentForm(props: AppointmentFormProps) {
  const { t } = useI18n()
  const { onClose } = props
  const form = useAppointmentForm(props)
  const { isLocked, isWaiting, isChoosing, isSending, step, proposedDate } = form
  const dateText = formatDealDate(proposedDate, 'dayAndTime')
  return (
    <Sheet
      isOpen
      onClose={onClose}
      onBack={form.goBack}
      title={props.title || t('dealroom.appointment.defaultTitle')}
      subtitle="DEALROOM"
      footer={
        <DialogFooter
          error={form.error}
          isSending={isSending}
          way={{ title: t('common.cancel'), onPress: onClose }}
          action={{
            title: t(form.isAnswer ? 'dealroom.appointment.sendCounter' : 'dealroom.appointment.sendCreate'),
            disabled: !form.canSend,
            onPress: form.submit,
          }}
        />
      }
    >
      {isLocked && (
        <>
          <Banner tone="success" icon={Lock} title={t('dealroom.appointment.lockedTitle')}>
            {dateText ?? '-'}
          </Banner>
          <PresentationCountdown presentationIso={proposedDate} variant="modal" />
          <Pill title={t('dealroom.appointment.acceptedStamp')} color="success" size="large" />
        </>
      )}
      {isWaiting && (
        <WaitingBox
          title={t('dealroom.appointment.waitingTitle')}
          text={t('dealroom.appointment.waitingSub')}
          label={t('dealroom.appointment.lastProposalLabel')}
          value={dateText}
        />
      )}
      <Timeline
        title={t('dealroom.appointment.timelineTitle')}
        rows={form.history.map(entry => ({
          label: t(`dealroom.appointment.timeline.${steps[entry.action as keyof typeof steps] ?? 'proposed'}`),
          value: formatDealDate(entry.proposedDate, 'dayAndTime') ?? '-',
        }))}
      />
      {isChoosing && <DatePicker form={form} />}
      {(step === 3 || !isChoosing) && (
        <TextField
          label={t('dealroom.appointment.messageLabel')}
          placeholder={t('dealroom.appointment.messagePlaceholder')}
          value={form.message}
          onChangeText={form.setMessage}
          disabled={isSending}
          multiline
          rows={3}
        />
      )}
    </Sheet>
  )
}

const steps = { ACCEPTED: 'accepted', COUNTERED: 'countered', DECLINED: 'declined' } as const
