/** What a side of a deal may do. `message` is the sender's own comment, or a text of the app. */
export type DealAction = { message: string } & (
  | { type: 'BID_PROPOSE'; amount: number; financing: 'CASH' | 'CREDIT' }
  | { type: 'BID_RESPOND'; bidId: number; decision: 'ACCEPT' | 'REJECT' }
  | { type: 'BID_RESPOND'; bidId: number; decision: 'COUNTER'; counterAmount: number }
  /** Dates are UTC, as ISO 8601. */
  | { type: 'APPOINTMENT_PROPOSE'; proposedDate: string }
  | { type: 'APPOINTMENT_RESPOND'; appointmentId: number; decision: 'ACCEPT' }
  | { type: 'APPOINTMENT_RESPOND'; appointmentId: number; decision: 'COUNTER'; counterDate: string }
)
