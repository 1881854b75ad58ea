import { create } from 'zustand'

import { storage } from '@/platform/storage'

import { callService } from '@/core/api'
import { firstText } from '@/core/read'
import { isSameSession, onUserChange, useAuthStore } from '@/core/session'
import { type BlockedUserSummary, readBlocks, toUserId } from './readBlocks'

/** `error` is the service's code, "INVALID_USER_ID", or "UNKNOWN" for a refusal without a code. */
export type BlockResult = { ok: true } | { ok: false; error: string }

type BlockedUsersState = {
  /** Replaced on every change. */
  blockedIds: ReadonlySet<number>
  /** Known only for those whom the service has listed. */
  usersById: ReadonlyMap<number, BlockedUserSummary>
  /** The list that the device keeps for the user has been read. */
  isHydrated: boolean
  isSyncing: boolean
  hydrate: (userId: number) => Promise<void>
  syncFromBackend: (token: string | null) => Promise<void>
  /** Holds at once, and stays on the device while the service can't be reached. */
  block: (targetId: unknown, token: string, userId: number) => Promise<BlockResult>
  unblock: (targetId: unknown, token: string, userId: number) => Promise<BlockResult>
  isBlocked: (id: unknown) => boolean
  clear: () => void
}

const PATH = '/api/mobile/v1/blocks'
const invalidUser: BlockResult = { ok: false, error: 'INVALID_USER_ID' }

let latestSync = 0

export const useBlockedUsersStore = create<BlockedUsersState>()((set, get) => ({
  blockedIds: new Set(),
  usersById: new Map(),
  isHydrated: false,
  isSyncing: false,

  hydrate: async userId => {
    const blockedIds = await readSavedIds(userId)
    if (useAuthStore.getState().user?.id === userId) set({ blockedIds, isHydrated: true })
  },

  syncFromBackend: async token => {
    if (!token || !isSameSession(token)) return
    const sync = ++latestSync
    const { blockedIds } = get()
    set({ isSyncing: true })
    const answer = await callService(PATH, { token }).catch(() => null)
    if (sync !== latestSync) return
    const isUsable = answer?.response.ok && isSameSession(token)
    // The service may have answered before it heard of a block or unblock that was made meanwhile.
    if (isUsable && get().blockedIds !== blockedIds) return get().syncFromBackend(token)
    set({ isSyncing: false, ...(isUsable && readBlocks(answer.data)) })
  },

  block: async (targetId, token, userId) => {
    const id = toUserId(targetId)
    if (!id) return invalidUser
    const isNew = !get().blockedIds.has(id)
    if (isNew) {
      const blockedIds = new Set(get().blockedIds).add(id)
      set({ blockedIds })
      saveIds(userId, blockedIds)
    }

    const answer = await callService(PATH, { method: 'POST', token, body: { targetUserId: id } }).catch(() => null)
    if (answer?.response.ok) void get().syncFromBackend(token)
    const status = answer?.response.status ?? 0
    const isRefused = status >= 300 && status < 500 && status !== 404
    if (!isRefused) return { ok: true }

    if (isNew) {
      // Only this block, and only from the list of the user who made it.
      const isCurrent = isSameSession(token)
      const blockedIds = without(isCurrent ? get().blockedIds : await readSavedIds(userId), id)
      if (isCurrent) set({ blockedIds })
      saveIds(userId, blockedIds)
    }
    return { ok: false, error: firstText(answer?.data, 'error_code') ?? 'UNKNOWN' }
  },

  unblock: async (targetId, token, userId) => {
    const id = toUserId(targetId)
    if (!id) return invalidUser
    if (!get().blockedIds.has(id)) return { ok: true }
    const usersById = new Map(get().usersById)
    usersById.delete(id)
    const blockedIds = without(get().blockedIds, id)
    set({ blockedIds, usersById })
    saveIds(userId, blockedIds)
    // Whom the service still blocks comes back with the next sync.
    await callService(`${PATH}/${id}`, { method: 'DELETE', token }).catch(() => null)
    return { ok: true }
  },

  isBlocked: id => get().blockedIds.has(toUserId(id) ?? 0),
  clear: () => set({ blockedIds: new Set(), usersById: new Map(), isHydrated: false }),
}))

onUserChange(() => useBlockedUsersStore.getState().clear())

const keyOf = (userId: number) => `@brontavi_blocked_v1_${userId}`

const saveIds = (userId: number, ids: ReadonlySet<number>) => void storage.set(keyOf(userId), JSON.stringify([...ids]))

async function readSavedIds(userId: number): Promise<ReadonlySet<number>> {
  try {
    const saved: unknown = JSON.parse((await storage.get(keyOf(userId))) ?? '[]')
    return new Set(Array.isArray(saved) ? saved.map(toUserId).filter(id => id !== null) : [])
  } catch {
    return new Set()
  }
}

const without = (ids: ReadonlySet<number>, id: number) => new Set([...ids].filter(other => other !== id))
