import { type DealEventEntry } from '../messages/dealMessage'
import { type PanelState, type TalkFacts } from './priceTalk'
import {
  findLatestActionableAppointmentEvent,
  findLatestPendingAppointmentEntry,
  isMessageFromUser,
  isProposal,
} from './proposals'

export type AppointmentTalk = {
  /** Oldest first. */
  appointmentEntries: readonly DealEventEntry[]
  appointmentPanelState: PanelState
  /** The visit may be over: see `isFuture`. */
  acceptedAppointmentEntry: DealEventEntry | null
  /** A date that the viewer may accept or change. */
  appointmentToAnswer: DealEventEntry | null
  pendingAppointmentEntry: DealEventEntry | null
  /** The viewer's own date waits for an answer. */
  isWaitingOnOtherAppointment: boolean
}

export function deriveAppointmentTalk(
  appointmentEntries: readonly DealEventEntry[],
  { snapshot, viewerId, isOver }: TalkFacts,
): AppointmentTalk {
  const latest = appointmentEntries.at(-1)
  const acceptedAppointmentEntry = findAcceptedAppointment(appointmentEntries)
  const isOpen = !isOver && !acceptedAppointmentEntry
  const isOwnWord = latest !== undefined && isProposal(latest.event) && isMessageFromUser(latest, viewerId)
  const isWaitingOnOtherAppointment = isOpen && (snapshot?.waitingOnOtherAppointment || isOwnWord)
  const mayAnswer = isOpen && !isWaitingOnOtherAppointment
  return {
    appointmentEntries,
    // An accepted visit stays accepted while another date is being discussed.
    appointmentPanelState: acceptedAppointmentEntry
      ? 'ACCEPTED'
      : latest && isProposal(latest.event)
        ? 'PENDING'
        : 'IDLE',
    acceptedAppointmentEntry,
    appointmentToAnswer: mayAnswer ? findLatestActionableAppointmentEvent(appointmentEntries, viewerId) : null,
    pendingAppointmentEntry: isOpen ? findLatestPendingAppointmentEntry(appointmentEntries) : null,
    isWaitingOnOtherAppointment,
  }
}

export const findAcceptedAppointment = (entries: readonly DealEventEntry[]): DealEventEntry | null =>
  entries.findLast(({ event }) => event.entity === 'APPOINTMENT' && event.action === 'ACCEPTED') ?? null
