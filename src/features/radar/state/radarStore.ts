import { create } from 'zustand'

import { readId } from '@/core/read'
import { onUserChange, useAuthStore } from '@/core/session'
import { parseJson } from '@/core/values'
import { storage } from '@/platform/storage'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from '../matching/filters'
import { type Calibration, switched } from './calibration'

type RadarState = {
  /** The calibration in force. */
  applied: Calibration
  /** Chosen on the map or among the last ones, but not applied yet: only the map screen follows it already. */
  draft: Calibration | null
  /** Whether the user's last calibration is back. Until then nothing matches, and what was seen stays seen. */
  isRestored: boolean
  /** What the user wants to hear about favourites. */
  favoritesFilters: RadarFilters
  /** Whether the service has agreed to send that. */
  areFavoritePushesOn: boolean
  /** The listings that fit the applied calibration, by the newest catalogue; none while the radar is off. */
  matchIds: readonly number[]
  /** Those that fit what the map screen follows. */
  shownMatchIds: readonly number[]
  /** The matches that the user has seen, the oldest first; null until they are read from the device. */
  seenMatchIds: readonly number[] | null
  restoreSeenMatches: () => Promise<void>
  markMatchesSeen: () => void
  /** Forgets the seen ones that no longer match: should they come back, they are new. */
  pruneSeenMatches: () => void
}

const SEEN_KEY = '@brontavi_radar_seen_offer_ids'
const MAX_SEEN = 500

const atStart = {
  applied: { filters: DEFAULT_RADAR_FILTERS, mapBounds: null },
  draft: null,
  isRestored: false,
  favoritesFilters: DEFAULT_RADAR_FILTERS,
  areFavoritePushesOn: false,
  matchIds: [],
  shownMatchIds: [],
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
    const { seenMatchIds, matchIds, isRestored } = get()
    if (!isRestored) return
    const matching = new Set(matchIds)
    const kept = seenMatchIds?.filter(id => matching.has(id))
    if (kept && kept.length !== seenMatchIds?.length) keepSeen(kept)
  },
}))

/** What the map screen follows. */
export const shownCalibration = ({ draft, applied }: Pick<RadarState, 'draft' | 'applied'>): Calibration =>
  draft ?? applied

export const useShownCalibration = (): Calibration => useRadarStore(shownCalibration)

/** The matches that the user hasn't seen yet. */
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
  const stored = parseJson(await storage.get(SEEN_KEY))
  return Array.isArray(stored) ? stored.map(readId).filter(id => id !== null) : []
}

onUserChange(userId => {
  useRadarStore.setState(atStart)
  // Somebody who appears may be the user of the last run coming back: the device still knows what was seen.
  if (userId === null) keepSeen([])
})

// Whether the radar is on stands in the session; a calibration that is opened shows it as its first switch. A new user
// comes with it, so this has to follow what empties the store.
useAuthStore.subscribe(({ isRadarActive }) => {
  const { applied } = useRadarStore.getState()
  if (applied.filters.pushNotifications !== isRadarActive) {
    useRadarStore.setState({ applied: switched(applied, isRadarActive) })
  }
})
