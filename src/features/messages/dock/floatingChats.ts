import { create } from 'zustand'

import { setActiveContactThread } from '@/core/push'
import { onUserChange } from '@/core/session'

const MAX_CHATS = 4

type FloatingChatsState = {
  /** Up to four direct threads, the latest one first. Their contents come from the query for the user's threads. */
  threadIds: readonly number[]
  /** Removed by the user. These threads return only when they are opened. */
  removedIds: readonly number[]
  /** The list of chats is closed; only the bubble shows. */
  minimized: boolean
  /** Hides the dock while a chat is open. */
  dockSuppressed: boolean
  /** Puts a thread in front. */
  upsertThread: (threadId: number) => void
  removeThread: (threadId: number) => void
  setMinimized: (minimized: boolean) => void
  setDockSuppressed: (dockSuppressed: boolean) => void
  /** Takes over the first threads of the list. */
  syncEntries: (threadIds: readonly number[]) => void
}

export const useFloatingChatsStore = create<FloatingChatsState>()(set => ({
  threadIds: [],
  removedIds: [],
  minimized: true,
  dockSuppressed: false,
  upsertThread: threadId =>
    set(({ threadIds, removedIds }) => ({
      threadIds: [threadId, ...without(threadIds, threadId)].slice(0, MAX_CHATS),
      removedIds: without(removedIds, threadId),
    })),
  removeThread: threadId =>
    set(({ threadIds, removedIds }) => ({
      threadIds: without(threadIds, threadId),
      removedIds: [...removedIds, threadId],
    })),
  setMinimized: minimized => set({ minimized }),
  setDockSuppressed: dockSuppressed => set(dockSuppressed ? { dockSuppressed, minimized: true } : { dockSuppressed }),
  syncEntries: threadIds =>
    set(({ removedIds }) => ({ threadIds: threadIds.slice(0, MAX_CHATS).filter(id => !removedIds.includes(id)) })),
}))

onUserChange(() => useFloatingChatsStore.setState({ threadIds: [], removedIds: [], minimized: true }))

const without = (threadIds: readonly number[], threadId: number) => threadIds.filter(id => id !== threadId)

let latestVisit: object | undefined

/**
 * While a chat is open, pushes for its direct thread are silent and the dock is hidden, because it would cover the
 * newest message. A notification may open one chat over another. The lower one may then lose the focus after the upper
 * one has got it, so only the latest visit resets this.
 */
export function trackOpenChat(threadId: number | null): () => void {
  const visit = (latestVisit = {})
  const { setDockSuppressed } = useFloatingChatsStore.getState()
  setActiveContactThread(threadId)
  setDockSuppressed(true)
  return () => {
    if (visit !== latestVisit) return
    setActiveContactThread(null)
    setDockSuppressed(false)
  }
}
