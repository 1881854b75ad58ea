import { API_URL, callService, mobileFetch } from '@/core/api'
import { asRecord } from '@/core/read'
import { FAVORITES_STORAGE_KEY } from '@/core/session'
import { storage } from '@/platform/storage'

import { readId } from '@/domain/offer'

/** The ids in the list, each once, in their order. */
export const normalizeFavoriteIds = (list: unknown): number[] =>
  Array.isArray(list) ? [...new Set(list.map(readId).filter(id => id !== null))] : []

export const isFavoriteId = (id: unknown, ids: readonly number[]): boolean => {
  const offerId = readId(id)
  return offerId !== null && ids.includes(offerId)
}

/** Fails when the device can't store the list. */
export async function saveFavoriteIds(ids: readonly number[]) {
  const isSaved = await storage.set(FAVORITES_STORAGE_KEY, JSON.stringify(normalizeFavoriteIds(ids)))
  if (!isSaved) throw new Error('Favourites could not be stored')
}

async function readStoredIds(): Promise<number[]> {
  try {
    return normalizeFavoriteIds(JSON.parse((await storage.get(FAVORITES_STORAGE_KEY)) ?? ''))
  } catch {
    return []
  }
}

// Changes that the service hasn't confirmed yet go out one after the other: in the order of the taps.
let lastChange = Promise.resolve()
let changesUnderWay = 0
let changesBegun = 0

/** While a tap is being stored, the next one builds on its list: the screen doesn't have it yet. */
let listBeingStored: number[] | null = null

/** The service's list for a signed-in user, which then becomes the device's; else the device's own. */
export async function loadFavoriteIds(accessToken: string | null): Promise<number[]> {
  const listed = accessToken ? await fetchServiceIds(accessToken) : null
  if (listed) await saveFavoriteIds(listed)
  return readStoredIds()
}

/** Null without a usable answer, and while the service doesn't know the newest tap. */
async function fetchServiceIds(token: string): Promise<number[] | null> {
  if (changesUnderWay > 0) return null
  const changesBefore = changesBegun
  try {
    const { response, data } = await callService('/api/favorites', { token, headers: { 'Cache-Control': 'no-cache' } })
    if (!response.ok || data === null) return null
    if (changesBegun === changesBefore) return normalizeFavoriteIds(asRecord(data).offerIds)
    // Somebody who taps before his first list is here has only this tap on the device.
    await lastChange
    return fetchServiceIds(token)
  } catch {
    return null
  }
}

/** Stores the changed list and tells the service in the background. */
export async function toggleFavoriteId(
  id: unknown,
  currentIds: readonly number[],
  accessToken: string | null,
): Promise<{ ids: number[]; added: boolean }> {
  const offerId = readId(id)
  if (offerId === null) return { ids: [...currentIds], added: false }

  const held = listBeingStored ?? normalizeFavoriteIds(currentIds)
  const added = !held.includes(offerId)
  const ids = added ? [...held, offerId] : held.filter(other => other !== offerId)
  listBeingStored = ids
  const storing = saveFavoriteIds(ids).finally(() => {
    if (listBeingStored === ids) listBeingStored = null
  })
  if (accessToken) tellService(offerId, added, accessToken, storing)
  await storing
  return { ids, added }
}

function tellService(offerId: number, added: boolean, token: string, storing: Promise<void>) {
  changesUnderWay++
  changesBegun++
  const tell = async () => {
    await storing
    const headers = { Authorization: `Bearer ${token}` }
    await mobileFetch(`${API_URL}/api/offers/${offerId}/favorite`, { method: added ? 'POST' : 'DELETE', headers })
  }
  lastChange = lastChange
    .then(tell)
    .catch(() => {})
    .then(() => {
      changesUnderWay--
    })
}
