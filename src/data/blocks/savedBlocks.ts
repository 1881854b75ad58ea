import { parseJson } from '@/core/values'
import { storage } from '@/platform/storage'

import { toUserId } from './readBlocks'

type Ids = ReadonlySet<number>

export type BlockLists = {
  /** Replaced on every change. */
  blockedIds: Ids
  /** Those of them of whom the service hasn't heard yet. */
  unsentIds: Ids
}

const blockedKey = (userId: number) => `@brontavi_blocked_v1_${userId}`
const unsentKey = (userId: number) => `@brontavi_blocks_unsent_v1_${userId}`

/** The lists that the device keeps for a user. */
export async function readSavedBlocks(userId: number): Promise<BlockLists> {
  const [blockedIds, unsentIds] = await Promise.all([readIds(blockedKey(userId)), readIds(unsentKey(userId))])
  return { blockedIds, unsentIds }
}

export function saveBlocks(userId: number, { blockedIds, unsentIds }: BlockLists) {
  void storage.set(blockedKey(userId), JSON.stringify([...blockedIds]))
  void storage.set(unsentKey(userId), JSON.stringify([...unsentIds]))
}

async function readIds(key: string): Promise<Ids> {
  const saved = parseJson(await storage.get(key))
  return new Set(Array.isArray(saved) ? saved.map(toUserId).filter(id => id !== null) : [])
}
