import { create } from 'zustand'

import { asRecord, readId } from '@/core/read'
import { parseJson } from '@/core/values'
import { type ContactThread } from '@/domain/messages'
import { storage } from '@/platform/storage'

type ThreadPrefs = {
  /** Ids in the user's order; empty until one was chosen. */
  order: readonly number[]
  /** Ids of the threads that the user deleted. */
  hidden: readonly number[]
  /** Names that the user gave, by the id of the thread. */
  aliases: Readonly<Record<number, string>>
}

type ThreadPrefsState = ThreadPrefs & {
  /** Whether the stored preferences have been loaded. */
  hydrated: boolean
  hydrate: () => Promise<void>
  setOrder: (threadIds: readonly number[]) => Promise<void>
  hideThread: (threadId: number) => Promise<void>
  /** A blank name takes the alias away. */
  setAlias: (threadId: number, name: string) => Promise<void>
}

const KEY = 'brontavi.contact.thread.prefs.v1'

/** Stored only on this device, not at the service. */
export const useContactThreadPrefsStore = create<ThreadPrefsState>()((set, get) => {
  async function change(edit: (prefs: ThreadPrefs) => Partial<ThreadPrefs>) {
    // Otherwise the stored preferences would be loaded later and overwrite the change.
    await get().hydrate()
    set(edit)
    const { order, hidden, aliases } = get()
    await storage.set(KEY, JSON.stringify({ order, hidden, aliases }))
  }
  return {
    order: [],
    hidden: [],
    aliases: {},
    hydrated: false,
    hydrate: async () => {
      if (get().hydrated) return
      const prefs = readPrefs(parseJson(await storage.get(KEY)))
      if (!get().hydrated) set({ ...prefs, hydrated: true })
    },
    setOrder: order => change(() => ({ order })),
    hideThread: threadId =>
      change(({ order, hidden }) => ({
        order: order.filter(id => id !== threadId),
        hidden: hidden.includes(threadId) ? hidden : [...hidden, threadId],
      })),
    setAlias: (threadId, name) =>
      change(({ aliases: { [threadId]: _, ...others } }) => ({
        aliases: name.trim() ? { ...others, [threadId]: name.trim() } : others,
      })),
  }
})

function readPrefs(saved: unknown): ThreadPrefs {
  const { order, hidden, aliases } = asRecord(saved)
  const named = Object.entries(asRecord(aliases)).flatMap(([key, value]) => {
    const [threadId, name] = [readId(key), String(value ?? '').trim()]
    return threadId && name ? [[threadId, name]] : []
  })
  return { order: readIds(order), hidden: readIds(hidden), aliases: Object.fromEntries(named) }
}

const readIds = (list: unknown): number[] => (Array.isArray(list) ? list.filter(Number.isFinite) : [])

/** In the user's order, without deleted threads. Threads without a place come last, the newest one first. */
export function sortContactThreads(
  threads: readonly ContactThread[],
  { order, hidden }: Pick<ThreadPrefs, 'order' | 'hidden'>,
): readonly ContactThread[] {
  const deleted = new Set(hidden)
  const shown = threads.filter(({ id }) => !deleted.has(id))
  if (order.length === 0) return shown
  const places = new Map(order.map((id, place) => [id, place]))
  const placeOf = ({ id }: ContactThread) => places.get(id) ?? Infinity
  return shown.sort((a, b) => {
    const [placeA, placeB] = [placeOf(a), placeOf(b)]
    return placeA === placeB ? b.id - a.id : placeA - placeB
  })
}
