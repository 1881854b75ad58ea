import { type UserRow } from '../../accounts/store'
import { type Db } from '../../lib/database'
import { httpErrors } from '../../lib/httpErrors'

/** A proposed price or date. */
interface Proposal {
  id: number
  senderId: number
  state: 'OPEN' | 'SPENT' | 'REJECTED' | 'ACCEPTED'
}

export interface Bid extends Proposal {
  amount: number
}

export interface Appointment extends Proposal {
  proposedDate: number
}

interface Tables {
  dealBids: Bid
  dealAppointments: Appointment
}

/** Oldest first. */
export const proposalsOf = <Table extends keyof Tables>(db: Db, table: Table, dealId: number) =>
  db.all<Tables[Table]>(`SELECT * FROM ${table} WHERE dealId = ? ORDER BY id`, dealId)

/** Whether the user's proposal is the latest and still unanswered. */
export function isWaiting(proposals: readonly Proposal[], userId: number): boolean {
  const newest = proposals.at(-1)
  return newest?.state === 'OPEN' && newest.senderId === userId
}

/** The other side's latest proposal. It can be answered again after a rejection, or the negotiation would be stuck. */
export const proposalToAnswer = <Kind extends Proposal>(
  proposals: readonly Kind[],
  userId: number,
): Kind | undefined =>
  isWaiting(proposals, userId) ? undefined : proposals.findLast(({ senderId }) => senderId !== userId)

export function requireTurn(proposals: readonly Proposal[], user: UserRow): void {
  if (isWaiting(proposals, user.id)) throw httpErrors.conflict('Twoja propozycja czeka na odpowiedź drugiej strony.')
}

export function answeredProposal<Kind extends Proposal>(proposals: readonly Kind[], user: UserRow, id: number): Kind {
  requireTurn(proposals, user)
  const proposal = proposalToAnswer(proposals, user.id)
  if (proposal?.id !== id)
    throw httpErrors.invalid('Odpowiedź może dotyczyć tylko najnowszej propozycji drugiej strony.')
  return proposal
}

/** Returns the new proposal's id. Replaces the open one. */
export function addProposal(
  db: Db,
  table: keyof Tables,
  columns: { dealId: number; senderId: number; createdAt: number; amount?: number; proposedDate?: number },
): number {
  db.run(`UPDATE ${table} SET state = 'SPENT' WHERE dealId = ? AND state = 'OPEN'`, columns.dealId)
  return db.insert(table, columns)
}

export function reject(db: Db, table: keyof Tables, { id, state }: Proposal): void {
  if (state !== 'OPEN') throw httpErrors.conflict('Ta propozycja nie czeka na odpowiedź.')
  db.update(table, id, { state: 'REJECTED' })
}
