import { isMessageFromUser, isProposal, type NegotiationHistoryEntry } from '@/domain/deals'

/** `waiting`: the owner has to answer first. `agreed`: nothing is left to propose. */
type NextStep =
  | { kind: 'waiting' | 'propose' }
  | { kind: 'agreed'; entry: NegotiationHistoryEntry }
  | { kind: 'answer'; entry: NegotiationHistoryEntry; id: number }

type Talk = { history: readonly NegotiationHistoryEntry[]; idName: 'bidId' | 'appointmentId'; viewerId: number }

/** The buyer's next step about the price or the date of a viewing. `history` begins with the oldest entry. */
export function nextStep({ history, idName, viewerId }: Talk): NextStep {
  const entry = history.at(-1)
  if (!entry) return { kind: 'propose' }
  if (entry.action === 'ACCEPTED') return { kind: 'agreed', entry }
  if (!isProposal(entry)) return { kind: 'propose' }
  if (isMessageFromUser(entry, viewerId)) return { kind: 'waiting' }
  const id = entry[idName]
  return id === null ? { kind: 'propose' } : { kind: 'answer', entry, id }
}
