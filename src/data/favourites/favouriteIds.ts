import { readId } from '@/core/read'
import { FAVORITES_STORAGE_KEY } from '@/core/session'
import { parseJson } from '@/core/values'
import { storage } from '@/platform/storage'

/** The valid ids in the list, in their order and without duplicates. */
export const normalizeFavoriteIds = (list: unknown): number[] =>
  Array.isArray(list) ? [...new Set(list.map(readId).filter(id => id !== null))] : []

export const readFavoriteIds = async (): Promise<number[]> =>
  normalizeFavoriteIds(parseJson(await storage.get(FAVORITES_STORAGE_KEY)))

export const saveFavoriteIds = (ids: readonly number[]) => storage.set(FAVORITES_STORAGE_KEY, JSON.stringify(ids))
