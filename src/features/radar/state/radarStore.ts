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
  /** Picked on the map or from the recent ones, but not applied yet. Only the map screen uses it. */
  draft: Calibration | null
  /** Whether the last calibration is restored. Until then nothing matches, and seen matches aren't pruned. */
  isRestored: boolean
  /** Settings for pushes about favorites. */
  favoritesFilters: RadarFilters
  /** Whether the service has accepted these settings, with pushes on. */
  areFavoritePushesOn: boolean
  /** The listings that fit the applied calibration, by the newest catalogue; none while the radar is off. */
  matchIds: readonly number[]
  /** Matches of the calibration that the map screen uses. */
  shownMatchIds: readonly number[]
  /** The matches that the user has seen, the oldest first; null until they are read from the device. */
  seenMatchIds: readonly number[] | null
  restoreSeenMatches: () => Promise<void>
  markMatchesSeen: () => void
  /** Forgets seen listings that no longer match, so that they count as new if they match again. */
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

/** Shared by the whole app, because the map screen is in two tabs. */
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

/** The calibration that the map screen uses. */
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
  // Only a sign-out clears the seen matches: a user who appears may be that of the last run.
  if (userId === null) keepSeen([])
})

// The session decides whether the radar is on. This listener must come after `onUserChange` above, which resets the
// store for a new user.
useAuthStore.subscribe(({ isRadarActive }) => {
  const { applied } = useRadarStore.getState()
  if (applied.filters.pushNotifications !== isRadarActive) {
    useRadarStore.setState({ applied: switched(applied, isRadarActive) })
  }
})
