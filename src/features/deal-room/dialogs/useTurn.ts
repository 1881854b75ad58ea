import { useAuthStore } from '@/core/session'
import { isMessageFromUser, isProposal, type NegotiationHistoryEntry } from '@/domain/deals'

/** "create": a first proposal. "respond": the answer to one of the other side. */
export type DialogMode = 'create' | 'respond'

/** Whether there is still something to answer, which may change while the dialog is open. */
export function useTurn(mode: DialogMode, history: readonly NegotiationHistoryEntry[]) {
  const viewerId = useAuthStore(state => state.user?.id ?? 0)
  const isAnswer = mode === 'respond'
  const latest = isAnswer ? history.at(-1) : undefined
  return {
    isAnswer,
    latest,
    /** Both sides have agreed on a proposal. */
    isLocked: latest?.action === 'ACCEPTED',
    /** The latest proposal is the user's own. */
    isWaiting: latest !== undefined && isProposal(latest) && isMessageFromUser(latest, viewerId),
  }
}
