import { create } from 'zustand'

import { buildInfoPool, type LiveCounts, type TickerMessage } from './messages'

/** It is put into words when its turn comes. By then it may have become untrue: null. */
export type News = { id: string; tell: () => TickerMessage | null }

/** After each hint. */
const TAB_BAR_INFO_INTERVAL_MS = 60_000

type TickerState = {
  /** The oldest first. */
  pending: readonly News[]
  /** Null until the service has said what is on. */
  counts: LiveCounts | null
  /** Of the next hint. */
  infoIndex: number
  /** No hint is shown before. */
  nextInfoAt: number
  /** What waits already keeps its place. */
  enqueue: (news: readonly News[]) => void
  /** The next line to show: news, else a hint when it is time for one. */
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
