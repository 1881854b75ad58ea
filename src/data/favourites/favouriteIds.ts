import { FAVORITES_STORAGE_KEY } from '@/core/session'
import { readId } from '@/domain/listing'
import { storage } from '@/platform/storage'

/** The ids in the list, each once, in their order. */
export const normalizeFavoriteIds = (list: unknown): number[] =>
  Array.isArray(list) ? [...new Set(list.map(readId).filter(id => id !== null))] : []

export async function readFavoriteIds(): Promise<number[]> {
  try {
    return normalizeFavoriteIds(JSON.parse((await storage.get(FAVORITES_STORAGE_KEY)) ?? ''))
  } catch {
    return []
  }
}

export const saveFavoriteIds = (ids: readonly number[]) => storage.set(FAVORITES_STORAGE_KEY, JSON.stringify(ids))
