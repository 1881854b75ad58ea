/*
 * Negotiates the date of a visit, as two of the actions that `applyDealAction` runs. Both load the
 * deal's earlier proposals, refuse if a visit is already agreed, and check whose turn it is before
 * they write. New dates and counter-proposals are stored by `addDate`, while the other answers
 * change the state of the answered row. The returned event becomes the chat message; the deal's
 * own status stays as it is.
 */
import { type UserRow } from '../../accounts/store'
import { httpErrors } from '../../lib/httpErrors'
import { type Service } from '../../lib/service'
import { iso } from '../../lib/time'
import { id, oneOf, read, time } from '../../lib/validation'
import { type DealRow } from '../store'
import { type DealAct, type DealEvent } from './events'
import { type Appointment, addProposal, answeredProposal, proposalsOf, reject, requireTurn } from './turns'

export const proposeDate: DealAct = (service, user, deal, body) => {
  const { proposedDate } = read(body, { proposedDate: time })
  const proposals = proposalsOf(service.db, 'dealAppointments', deal.id)
  requireNoAgreedVisit(proposals)
  requireTurn(proposals, user)
  return addDate(service, user, deal, 'PROPOSED', proposedDate)
}

export const answerDate: DealAct = (service, user, deal, body) => {
  const { db, clock } = service
  const { appointmentId, decision } = read(body, {
    appointmentId: id,
    decision: oneOf(['ACCEPT', 'COUNTER', 'REJECT']),
  })
  const proposals = proposalsOf(db, 'dealAppointments', deal.id)
  requireNoAgreedVisit(proposals)
  const answered = answeredProposal(proposals, user, appointmentId)
  // `counterDate` is read here because the other decisions come without it.
  if (decision === 'COUNTER')
    return addDate(service, user, deal, 'COUNTERED', read(body, { counterDate: time }).counterDate)
  const proposedDate = iso(answered.proposedDate)
  if (decision === 'REJECT') {
    reject(db, 'dealAppointments', answered)
    return { entity: 'APPOINTMENT', action: 'REJECTED', proposedDate, appointmentId }
  }
  // Can happen after a rejected counter-proposal. If A proposes 1, B counters with 2 and A rejects
  // 2, then 1 is again the latest proposal B can answer, but 2 has replaced it. A proposal that B
  // merely rejected can still be accepted.
  if (answered.state === 'SPENT')
    throw httpErrors.conflict('Ten termin został zastąpiony innym. Możesz zaproponować nowy.')
  // The date was in the future when it was proposed, but may have passed while waiting for the
  // answer.
  requireFutureDate(answered.proposedDate, clock.now())
  db.update('dealAppointments', appointmentId, { state: 'ACCEPTED' })
  return { entity: 'APPOINTMENT', action: 'ACCEPTED', proposedDate, appointmentId }
}

function addDate(
  { db, clock }: Service,
  user: UserRow,
  deal: DealRow,
  action: 'PROPOSED' | 'COUNTERED',
  proposedDate: number,
): DealEvent {
  const now = clock.now()
  requireFutureDate(proposedDate, now)
  const columns = { dealId: deal.id, senderId: user.id, proposedDate, createdAt: now }
  const appointmentId = addProposal(db, 'dealAppointments', columns)
  return { entity: 'APPOINTMENT', action, proposedDate: iso(proposedDate), appointmentId }
}

/** Chats show only the agreed visit, so nobody could answer another proposal. */
function requireNoAgreedVisit(proposals: readonly Appointment[]): void {
  const agreed = proposals.find(({ state }) => state === 'ACCEPTED')
  if (agreed) throw httpErrors.conflict('Termin prezentacji jest już uzgodniony.')
}

function requireFutureDate(date: number, now: number): void {
  if (date <= now) throw httpErrors.invalid('Termin prezentacji musi leżeć w przyszłości.')
}
