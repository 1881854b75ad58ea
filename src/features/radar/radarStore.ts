import { create } from 'zustand'

import { onUserChange } from '@/core/session'
import { readId } from '@/domain/listing'
import { storage } from '@/platform/storage'

import { DEFAULT_RADAR_FILTERS, type MapBounds, type RadarFilters } from './filters'

type RadarState = {
  /** The calibration in force. */
  filters: RadarFilters
  /** The circle that belongs to it, when it looks at a part of the map. */
  mapBounds: MapBounds | null
  /** The watched place in one line. */
  areaSummary: string
  /** What the user wants to hear about favourites. */
  favoritesFilters: RadarFilters
  /** The listings that fit the calibration, by the newest catalogue; none while the radar is off. */
  matchIds: readonly number[]
  /** The matches that the user has had before him, the oldest first; null until they are read from the device. */
  seenMatchIds: readonly number[] | null
  restoreSeenMatches: () => Promise<void>
  markMatchesSeen: () => void
  /** Forgets the seen ones that no longer match: should they come back, they are new. */
  pruneSeenMatches: () => void
}

const SEEN_KEY = '@brontavi_radar_seen_offer_ids'
const MAX_SEEN = 500

const atStart = {
  filters: DEFAULT_RADAR_FILTERS,
  mapBounds: null,
  areaSummary: '',
  favoritesFilters: DEFAULT_RADAR_FILTERS,
  matchIds: [],
}

/** One radar for the whole app: the map screen stands in two tabs. */
export const useRadarStore = create<RadarState>()((set, get) => ({
  ...atStart,
  seenMatchIds: null,

  restoreSeenMatches: async () => {
    const seenMatchIds = await readSeenIds()
    if (get().seenMatchIds === null) set({ seenMatchIds })
  },

  markMatchesSeen: () => {
    const newIds = findNewMatches(get())
    if (newIds.length > 0) keepSeen([...(get().seenMatchIds ?? []), ...newIds])
  },

  pruneSeenMatches: () => {
    const { seenMatchIds, matchIds, filters, mapBounds } = get()
    // Nothing matches before the calibration of the last run is restored; what was seen then stays seen.
    if (filters.calibrationMode === 'MAP' && !mapBounds) return
    const matching = new Set(matchIds)
    const kept = seenMatchIds?.filter(id => matching.has(id))
    if (kept && kept.length !== seenMatchIds?.length) keepSeen(kept)
  },
}))

/** The matches that the user hasn't had before him yet. */
export function findNewMatches({ matchIds, seenMatchIds }: Pick<RadarState, 'matchIds' | 'seenMatchIds'>): number[] {
  if (!seenMatchIds) return []
  const seen = new Set(seenMatchIds)
  return matchIds.filter(id => !seen.has(id))
}

function keepSeen(ids: readonly number[]) {
  const seenMatchIds = ids.slice(-MAX_SEEN)
  useRadarStore.setState({ seenMatchIds })
  void storage.set(SEEN_KEY, JSON.stringify(seenMatchIds))
}

async function readSeenIds(): Promise<number[]> {
  try {
    const stored: unknown = JSON.parse((await storage.get(SEEN_KEY)) ?? '[]')
    return Array.isArray(stored) ? stored.map(readId).filter(id => id !== null) : []
  } catch {
    return []
  }
}

onUserChange(userId => {
  useRadarStore.setState(atStart)
  // Somebody who appears may be the user of the last run coming back: the device still knows what he has seen.
  if (userId === null) keepSeen([])
})
