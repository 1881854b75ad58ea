import { parseJson } from '@/core/values'
import { storage } from '@/platform/storage'

import { toUserId } from './readBlocks'

type Ids = ReadonlySet<number>

export type BlockLists = {
  /** A new set on every change. */
  blockedIds: Ids
  /** Blocks that the service hasn't confirmed yet. */
  unsentIds: Ids
  /** Unblocks that the service hasn't confirmed yet. */
  unliftedIds: Ids
}

const blockedKey = (userId: number) => `@brontavi_blocked_v1_${userId}`
const unsentKey = (userId: number) => `@brontavi_blocks_unsent_v1_${userId}`
const unliftedKey = (userId: number) => `@brontavi_blocks_unlifted_v1_${userId}`

export async function readSavedBlocks(userId: number): Promise<BlockLists> {
  const [blocked, unsent, unlifted] = await storage.getMany([
    blockedKey(userId),
    unsentKey(userId),
    unliftedKey(userId),
  ])
  return { blockedIds: readIds(blocked), unsentIds: readIds(unsent), unliftedIds: readIds(unlifted) }
}

export function saveBlocks(userId: number, { blockedIds, unsentIds, unliftedIds }: BlockLists) {
  const lists = { [blockedKey(userId)]: blockedIds, [unsentKey(userId)]: unsentIds, [unliftedKey(userId)]: unliftedIds }
  for (const [key, ids] of Object.entries(lists)) void storage.set(key, JSON.stringify([...ids]))
}

function readIds(text: string | null = null): Ids {
  const saved = parseJson(text)
  return new Set(Array.isArray(saved) ? saved.map(toUserId).filter(id => id !== null) : [])
}
