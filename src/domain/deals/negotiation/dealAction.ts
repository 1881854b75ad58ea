import { dealEventEntries, type DealMessage } from '../messages/dealMessage'
import { isMessageFromUser, isProposal } from './proposals'

/** An action in a deal. `message` is the sender's comment, or a text of the app. */
export type DealAction = { message: string } & (
  | { type: 'BID_PROPOSE'; amount: number; financing: 'CASH' | 'CREDIT' }
  | { type: 'BID_RESPOND'; bidId: number; decision: 'ACCEPT' | 'REJECT' }
  | { type: 'BID_RESPOND'; bidId: number; decision: 'COUNTER'; counterAmount: number }
  /** Dates are UTC, as ISO 8601. */
  | { type: 'APPOINTMENT_PROPOSE'; proposedDate: string }
  | { type: 'APPOINTMENT_RESPOND'; appointmentId: number; decision: 'ACCEPT' }
  | { type: 'APPOINTMENT_RESPOND'; appointmentId: number; decision: 'COUNTER'; counterDate: string }
)

/** Whether the latest step on the price, or on the date, is this action by the user. */
export function isLatestAction(action: DealAction, messages: readonly DealMessage[], userId: number): boolean {
  const isBid = action.type.startsWith('BID')
  const latest = dealEventEntries(messages).findLast(({ event }) => (event.entity === 'BID') === isBid)
  if (!latest || !isMessageFromUser(latest, userId)) return false
  const { event } = latest
  if ('decision' in action && action.decision !== 'COUNTER') return event.action === `${action.decision}ED`
  return isProposal(event) && (isBid ? event.amount : event.proposedDate) === proposalOf(action)
}

function proposalOf(action: DealAction) {
  if ('amount' in action) return action.amount
  if ('proposedDate' in action) return action.proposedDate
  if ('counterAmount' in action) return action.counterAmount
  return 'counterDate' in action ? action.counterDate : null
}
