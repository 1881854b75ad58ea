import { create } from 'zustand'

import { buildInfoPool, type LiveCounts, type TickerMessage } from './messages'

/** `tell` returns the text when the message is about to show. Null if the news is outdated by then. */
export type News = { id: string; tell: () => TickerMessage | null }

/** Pause after each hint. */
const TAB_BAR_INFO_INTERVAL_MS = 60_000

type TickerState = {
  /** The oldest first. */
  pending: readonly News[]
  /** Null until the service has responded. */
  counts: LiveCounts | null
  /** Index of the next hint. */
  infoIndex: number
  /** No hint shows before this time. */
  nextInfoAt: number
  /** News that is already pending keeps its place. */
  enqueue: (news: readonly News[]) => void
  /** Returns the next message: news, or a hint if it is time for one. */
  consumeNext: () => TickerMessage | null
  markInfoCycleDone: () => void
}

export const useTabBarTickerStore = create<TickerState>()((set, get) => ({
  pending: [],
  counts: null,
  infoIndex: 0,
  nextInfoAt: 0,
  enqueue: news => {
    const pending = [...get().pending]
    for (const each of news) if (!pending.some(({ id }) => id === each.id)) pending.push(each)
    if (pending.length > get().pending.length) set({ pending })
  },
  consumeNext: () => {
    const { pending, counts, infoIndex, nextInfoAt } = get()
    for (const [index, { tell }] of pending.entries()) {
      const message = tell()
      if (!message) continue
      set({ pending: pending.slice(index + 1) })
      return message
    }
    if (pending.length > 0) set({ pending: [] })
    if (!counts || Date.now() < nextInfoAt) return null
    const pool = buildInfoPool(counts)
    const index = infoIndex % pool.length
    set({ infoIndex: (index + 1) % pool.length })
    return pool[index]!
  },
  markInfoCycleDone: () => set({ nextInfoAt: Date.now() + TAB_BAR_INFO_INTERVAL_MS }),
}))
