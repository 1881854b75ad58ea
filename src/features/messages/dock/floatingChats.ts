import { create } from 'zustand'

import { setActiveContactThread } from '@/core/push'
import { onUserChange } from '@/core/session'

const MAX_CHATS = 4

type FloatingChatsState = {
  /** Up to four direct threads, the latest one first. What they say comes from the user's list of threads. */
  threadIds: readonly number[]
  /** Taken out by the user: they come back when opened, not by themselves. */
  removedIds: readonly number[]
  /** The list of chats is closed; only the bubble shows. */
  minimized: boolean
  /** A chat is on the screen. */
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
 * For as long as a chat is before the user, the pushes of its direct thread stay silent and the dock is away: it would
 * cover the newest message. A notification lays one chat over another, and the lower one may be left only after the
 * upper one has come: then it has no say any more.
 */
export function visitChat(threadId: number | null): () => void {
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
