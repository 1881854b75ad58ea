/*
 * Shows the negotiation of a visit's date as a foldable row: status, history and the steps open to
 * the user. Everything shown derives from the room's negotiation, and the component itself holds
 * just two things: whether the row is open and which proposal is being changed. Accepting runs
 * directly from the button, while another date goes through the dialog below the row.
 * `describeAppointment` words the status line and `describeVisitStep` each line of the history.
 */
import CalendarClock from 'lucide-react-native/icons/calendar-clock'
import { useState } from 'react'

import { useHasPassed } from '@/core/hooks'
import { t, useI18n } from '@/core/i18n'
import { type DealEventEntry, formatDealDate, toHistory } from '@/domain/deals'
import { Button, SideBySide, Text } from '@/ui'

import { type DealRoom, describeSender, useRoom } from '../chat/dealRoom'
import { AppointmentActionModal } from '../visit/AppointmentActionModal'
import { PresentationCountdown } from '../visit/PresentationCountdown'
import { VisitFacts } from '../visit/VisitFacts'
import { HistoryRows } from './HistoryRows'
import { PanelRow } from './PanelRow'
import { Seal } from './Seal'
import { useAcceptAppointment } from './useAcceptAppointment'

/** Negotiation of the visit's date. */
export function AppointmentRow() {
  const { t } = useI18n()
  const room = useRoom()
  const { appointmentEntries, appointmentPanelState, acceptedAppointmentEntry } = room.negotiation
  const { appointmentToAnswer, pendingAppointmentEntry, isWaitingOnOtherAppointment } = room.negotiation
  const [isOpen, setIsOpen] = useState(false)
  /** The proposal to replace with another date. */
  const [changed, setChanged] = useState<{ appointmentId: number | null } | null>(null)
  // While an acceptance is under way, `isBusy` also disables the change button, so that the user
  // can't open the dialog for another date meanwhile.
  const accept = useAcceptAppointment(room.dealId)
  // Once the proposed time has passed, the accept button disappears but the change button stays,
  // so a missed date can still be replaced. Without a proposal to answer, the hook gets an empty
  // value instead of a time, since hooks can't be called conditionally.
  const isMissed = useHasPassed(appointmentToAnswer && Date.parse(appointmentToAnswer.event.proposedDate!))
  // The id is wrapped in an object because it may be null itself. The dialog opens when `changed`
  // is not null, so a bare null id would leave it closed.
  const change = ({ event }: DealEventEntry) => setChanged({ appointmentId: event.appointmentId })
  return (
    <>
      <PanelRow
        icon={CalendarClock}
        state={appointmentPanelState}
        title={t('dealroom.chat.appointmentSection')}
        status={describeAppointment(room)}
        below={
          acceptedAppointmentEntry && (
            <PresentationCountdown presentationIso={acceptedAppointmentEntry.event.proposedDate} />
          )
        }
        isOpen={isOpen}
        onToggle={() => setIsOpen(!isOpen)}
      >
        {appointmentEntries.length === 0 && <Text variant="caption">{t('dealroom.chat.noAppointmentProposals')}</Text>}
        <HistoryRows entries={appointmentEntries} describe={describeVisitStep} />
        {acceptedAppointmentEntry && (
          <>
            <Seal
              title={t('dealroom.chat.seals.appointmentAccepted')}
              text={t('dealroom.chat.seals.appointmentAcceptedSub')}
            />
            <VisitFacts />
          </>
        )}
        {isWaitingOnOtherAppointment && (
          <Text variant="caption">{t('dealroom.chat.appointmentStatus.waitingHint')}</Text>
        )}
        {isWaitingOnOtherAppointment && pendingAppointmentEntry && (
          <Button title={t('dealroom.chat.change')} kind="quiet" onPress={() => change(pendingAppointmentEntry)} />
        )}
        {appointmentToAnswer && (
          <SideBySide>
            <Button
              title={t('dealroom.chat.change')}
              kind="quiet"
              disabled={accept.isBusy}
              onPress={() => change(appointmentToAnswer)}
            />
            {!isMissed && (
              <Button
                title={t('dealroom.chat.accept')}
                isBusy={accept.isBusy}
                onPress={() => void accept.run(appointmentToAnswer.event)}
              />
            )}
          </SideBySide>
        )}
      </PanelRow>
      <AppointmentActionModal
        visible={changed !== null}
        onClose={() => setChanged(null)}
        mode="respond"
        dealId={room.dealId}
        appointmentId={changed?.appointmentId}
        history={toHistory(appointmentEntries)}
        title={t('dealroom.chat.appointmentDialog')}
      />
    </>
  )
}

/**
 * The first matching case wins, so the order matters. A sale to another buyer hides even an
 * accepted date, and an accepted date comes before any open proposal.
 */
function describeAppointment(room: DealRoom): string {
  const { negotiation } = room
  const { appointmentEntries, acceptedAppointmentEntry, pendingAppointmentEntry } = negotiation
  const say = (text: 'set' | 'waitingResponse', { event }: DealEventEntry) =>
    t(`dealroom.chat.appointmentStatus.${text}`, { date: formatDealDate(event.proposedDate, 'dayAndTime') })
  if (negotiation.isSoldToAnother) return t('dealroom.chat.soldToAnother.status')
  if (acceptedAppointmentEntry) return say('set', acceptedAppointmentEntry)
  if (negotiation.appointmentPanelState === 'IDLE') return t('dealroom.chat.appointmentStatus.idle')
  if (negotiation.isWaitingOnOtherAppointment && pendingAppointmentEntry) {
    return say('waitingResponse', pendingAppointmentEntry)
  }
  // Without a proposal to answer, the newest entry names the sender, as the entries run from
  // oldest to newest. An empty list gives undefined and leads to the general text about
  // negotiating.
  const entry = negotiation.appointmentToAnswer ?? appointmentEntries.at(-1)
  return entry
    ? t('dealroom.chat.appointmentStatus.proposedBy', { who: describeSender(entry, room) })
    : t('dealroom.chat.appointmentStatus.negotiating')
}

const steps = { ACCEPTED: 'accepted', COUNTERED: 'countered', REJECTED: 'rejected' } as const

/**
 * Actions missing from `steps` read as a proposal. The cast merely satisfies the type checker: the
 * lookup can still give undefined, which `??` catches. COUNTERED, for example, picks the text
 * under `appointmentActions.countered`.
 */
export const describeVisitStep = ({ event: { action, proposedDate } }: DealEventEntry) => {
  const step = t(`dealroom.chat.appointmentActions.${steps[action as keyof typeof steps] ?? 'proposed'}`)
  return `${step}: ${formatDealDate(proposedDate, 'dayAndTime') ?? t('dealroom.chat.noDate')}`
}
