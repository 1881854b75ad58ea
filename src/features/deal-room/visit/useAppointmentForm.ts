import { useState } from 'react'

import { useI18n } from '@/core/i18n'
import { formatDealDate, type NegotiationHistoryEntry } from '@/domain/deals'
import { confirm } from '@/ui'

import { useSendAction } from '../dialogs/useSendAction'
import { type DialogMode, useTurn } from '../dialogs/useTurn'

export type AppointmentFormProps = {
  onClose: () => void
  /** Called after the service has accepted the date, before `onClose`. */
  onDone?: () => void
  /** "create": a first date. "respond": another date than that of `appointmentId`. */
  mode: DialogMode
  dealId: number | null
  appointmentId?: number | null
  /** The oldest first. */
  history?: readonly NegotiationHistoryEntry[]
  title?: string
}

const noHistory: readonly NegotiationHistoryEntry[] = []

export function useAppointmentForm(props: AppointmentFormProps) {
  const { mode, dealId, appointmentId = null, history = noHistory, onDone, onClose } = props
  const { t } = useI18n()
  const [step, setStep] = useState(1)
  const [day, setDay] = useState<Date | null>(null)
  const [time, setTime] = useState<string | null>(null)
  const [message, setMessage] = useState('')
  const refusal = t('dealroom.appointment.errors.saveFailed')
  const { error, isSending, send } = useSendAction({ dealId, refusal, onDone, onClose })

  const { isAnswer, latest, isLocked, isWaiting } = useTurn(mode, history)
  const isChoosing = !isLocked && !isWaiting
  const canSend = isChoosing && dealId !== null && day && time && (!isAnswer || appointmentId !== null)

  const submit = async () => {
    const date = dateAt(day!, time!).toISOString()
    if (!isAnswer) return send({ type: 'APPOINTMENT_PROPOSE', proposedDate: date, message })
    const label = t('dealroom.appointment.selectedAt', { date: formatDealDate(day, 'day'), hour: time })
    const isSure = await confirm({
      title: t('dealroom.appointment.confirmTitle'),
      text: t('dealroom.appointment.confirm.counter', { label }),
      yes: t('dealroom.appointment.confirmYes'),
      no: t('dealroom.appointment.confirmNo'),
    })
    if (!isSure) return
    await send({
      type: 'APPOINTMENT_RESPOND',
      appointmentId: appointmentId!,
      decision: 'COUNTER',
      counterDate: date,
      message,
    })
  }

  return {
    step,
    day,
    time,
    message,
    setMessage,
    history,
    error,
    isSending,
    submit,
    isAnswer,
    isLocked,
    isWaiting,
    isChoosing,
    canSend: Boolean(canSend),
    /** The accepted or pending date. */
    proposedDate: latest?.proposedDate ?? null,
    chooseDay: (chosen: Date) => {
      setDay(chosen)
      setStep(2)
    },
    chooseTime: (chosen: string) => {
      setTime(chosen)
      setStep(3)
    },
    goBack: isChoosing && step > 1 ? () => setStep(step - 1) : undefined,
  }
}

/** The day at a time like "14:30", by the clock of the device. */
function dateAt(day: Date, time: string): Date {
  const [hours = 0, minutes = 0] = time.split(':').map(Number)
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), hours, minutes)
}
