import { useAuthStore } from '@/core/session'
import { isMessageFromUser, isProposal, type NegotiationHistoryEntry } from '@/domain/deals'

/** "create": a first proposal. "respond": the answer to one of the other side. */
export type DialogMode = 'create' | 'respond'

/** Whether there is still something to answer, also when that changes under an open dialog. */
export function useTurn(mode: DialogMode, history: readonly NegotiationHistoryEntry[]) {
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const isAnswer = mode === 'respond'
  const latest = isAnswer ? history.at(-1) : undefined
  return {
    isAnswer,
    latest,
    /** Both sides have agreed, on whichever proposal. */
    isLocked: latest?.action === 'ACCEPTED',
    /** The user's own proposal is the last word. */
    isWaiting: latest !== undefined && isProposal(latest) && isMessageFromUser(latest, viewerId),
  }
}
