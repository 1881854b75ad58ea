import { create } from 'zustand'

import { request, type Result } from '@/core/api'
import { currentSession, userQueryCache } from '@/core/query'
import { isSameUser, onUserChange, useAuthStore } from '@/core/session'

import { type BlockedUserSummary, readBlocks, toUserId } from './readBlocks'
import { type BlockLists, readSavedBlocks, saveBlocks } from './savedBlocks'

/** `error` is the service's code, "INVALID_USER_ID", or "UNKNOWN" for a refusal without a code. */
export type BlockResult = { ok: true } | { ok: false; error: string }

type BlockedUsersState = BlockLists & {
  /** Only has users from the service's list, not those blocked since. */
  usersById: ReadonlyMap<number, BlockedUserSummary>
  /** The user's lists have been read from the device. */
  isHydrated: boolean
  isSyncing: boolean
  hydrate: (userId: number) => Promise<void>
  /** Sends pending changes, then loads the service's list. Does nothing without a token. */
  syncFromBackend: (token: string | null) => Promise<void>
  /** Applies at once, and is sent again later if the service can't be reached. */
  block: (targetId: unknown, token: string, userId: number) => Promise<BlockResult>
  /** Optimistic and retried, like `block`. */
  unblock: (targetId: unknown, token: string, userId: number) => Promise<BlockResult>
  clear: () => void
}

const PATH = '/api/mobile/v1/blocks'
const invalidUser: BlockResult = { ok: false, error: 'INVALID_USER_ID' }

let latestSync = 0
/** Counts local changes: a list that was requested before the latest one may not contain it. */
let changes = 0
/** Requests in flight by user id. The next change for the same user waits, or it could arrive first. */
const inFlight = new Map<number, Promise<Result>>()

export const useBlockedUsersStore = create<BlockedUsersState>()((set, get) => {
  /** Changes the lists of the given user, even if another one has signed in meanwhile. */
  async function change(userId: number, edit: (lists: BlockLists) => Partial<BlockLists>) {
    changes++
    const isCurrent = isSameUser(userId)
    const lists = isCurrent ? get() : await readSavedBlocks(userId)
    const changed = edit(lists)
    if (isCurrent) set(changed)
    saveBlocks(userId, { ...lists, ...changed })
  }

  /** Sends a pending block or unblock. Refused ones aren't sent again. */
  async function send(list: 'unsentIds' | 'unliftedIds', id: number, token: string, userId: number): Promise<Result> {
    const earlier = inFlight.get(id)
    const sendAfterEarlier = async (): Promise<Result> => {
      if (earlier) await earlier
      const isTakenBack = isSameUser(userId) && !get()[list].has(id)
      if (isTakenBack) return { ok: true, value: null }
      const result =
        list === 'unsentIds'
          ? await request(PATH, { method: 'POST', token, body: { targetUserId: id } })
          : await request(`${PATH}/${id}`, { method: 'DELETE', token })
      if (result.ok || result.kind === 'refused') {
        await change(userId, lists => ({ [list]: without(lists[list], id) }))
      }
      // Cached responses are stale: the service leaves out messages and listings of blocked users.
      if (result.ok) void userQueryCache().invalidate()
      return result
    }
    const sending = sendAfterEarlier()
    inFlight.set(id, sending)
    const result = await sending
    if (inFlight.get(id) === sending) inFlight.delete(id)
    return result
  }

  return {
    blockedIds: new Set(),
    unsentIds: new Set(),
    unliftedIds: new Set(),
    usersById: new Map(),
    isHydrated: false,
    isSyncing: false,

    hydrate: async userId => {
      const saved = await readSavedBlocks(userId)
      if (useAuthStore.getState().user?.id === userId) set({ ...saved, isHydrated: true })
    },

    syncFromBackend: async givenToken => {
      const session = currentSession()
      if (!givenToken || !session) return
      const { userId, token } = session
      const sync = ++latestSync
      set({ isSyncing: true })
      // Both lists are copied before the first `await`: afterwards they may be another user's.
      const unsent = (['unsentIds', 'unliftedIds'] as const).flatMap(list =>
        [...get()[list]].map(id => [list, id] as const),
      )
      for (const [list, id] of unsent) if (!inFlight.has(id)) await send(list, id, token, userId)

      const changesBefore = changes
      const answer = await request(PATH, { token, read: readBlocks })
      if (sync !== latestSync) return
      const isUsable = answer.ok && isSameUser(userId)
      if (isUsable && changes !== changesBefore) return get().syncFromBackend(token)
      set({ isSyncing: false })
      if (isUsable) {
        const { usersById, blockedIds } = answer.value
        const { unsentIds, unliftedIds } = get()
        const ids = [...blockedIds, ...unsentIds].filter(id => !unliftedIds.has(id))
        set({ usersById, blockedIds: new Set(ids) })
      }
    },

    block: async (targetId, token, userId) => {
      const id = toUserId(targetId)
      if (!id) return invalidUser
      const isNew = !get().blockedIds.has(id)
      void change(userId, ({ blockedIds, unsentIds, unliftedIds }) => ({
        blockedIds: new Set(blockedIds).add(id),
        unsentIds: new Set(unsentIds).add(id),
        unliftedIds: without(unliftedIds, id),
      }))

      const result = await send('unsentIds', id, token, userId)
      if (result.ok) void get().syncFromBackend(token)
      if (result.ok || (result.kind !== 'refused' && result.kind !== 'signedOut')) return { ok: true }
      if (isNew) {
        await change(userId, ({ blockedIds, unsentIds }) => ({
          blockedIds: without(blockedIds, id),
          unsentIds: without(unsentIds, id),
        }))
      }
      return { ok: false, error: result.code ?? 'UNKNOWN' }
    },

    unblock: async (targetId, token, userId) => {
      const id = toUserId(targetId)
      if (!id) return invalidUser
      if (!get().blockedIds.has(id)) return { ok: true }
      void change(userId, ({ blockedIds, unsentIds, unliftedIds }) => ({
        blockedIds: without(blockedIds, id),
        unsentIds: without(unsentIds, id),
        unliftedIds: new Set(unliftedIds).add(id),
      }))
      const usersById = new Map(get().usersById)
      usersById.delete(id)
      set({ usersById })
      const answer = await send('unliftedIds', id, token, userId)
      // After a refusal the sync brings the user back into the list.
      if (answer.ok || answer.kind === 'refused') void get().syncFromBackend(token)
      return { ok: true }
    },

    clear: () =>
      set({
        blockedIds: new Set(),
        unsentIds: new Set(),
        unliftedIds: new Set(),
        usersById: new Map(),
        isHydrated: false,
      }),
  }
})

onUserChange(() => useBlockedUsersStore.getState().clear())

const without = (ids: ReadonlySet<number>, id: number) => new Set([...ids].filter(other => other !== id))
