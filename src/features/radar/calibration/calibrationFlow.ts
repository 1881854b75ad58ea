import { create } from 'zustand'

import { onUserChange, useAuthStore } from '@/core/session'
import { type MapBounds } from '@/domain/search'
import { haptic } from '@/platform/haptics'

import { type RadarFilters } from '../matching/filters'
import { type Calibration, switched, withArea } from '../state/calibration'
import { shownCalibration, useRadarStore, useShownCalibration } from '../state/radarStore'

/** The radar, or the pushes about favorites. Each belongs to its own tab. */
export type CalibrationKind = 'radar' | 'favorites'

/**
 * "gate": a guest reads what the account is for. "awaitsUser": the guest has gone to sign in. "picksArea": the map is
 * open, and the calibration comes back afterwards.
 */
type Step = 'closed' | 'gate' | 'awaitsUser' | 'open' | 'picksArea'

type Flow = {
  step: Step
  /** Counts the openings, because each starts with fresh state. */
  session: number
}

const closed: Flow = { step: 'closed', session: 0 }

export const useCalibrationFlow = create<Record<CalibrationKind, Flow>>()(() => ({ radar: closed, favorites: closed }))

const go = (kind: CalibrationKind, step: Step) =>
  useCalibrationFlow.setState(state => ({
    [kind]: { step, session: state[kind].session + (step === 'open' ? 1 : 0) },
  }))

/** Opens a calibration. Guests have to sign in first; it opens right afterwards. */
export function openCalibration(kind: CalibrationKind) {
  const { user, isRadarActive } = useAuthStore.getState()
  haptic(user ? 'medium' : 'warning')
  if (!user) return go(kind, 'gate')
  // Unapplied changes are kept, except for the main switch.
  useRadarStore.setState(({ draft }) => ({ draft: draft && switched(draft, isRadarActive) }))
  go(kind, 'open')
}

export const closeCalibration = (kind: CalibrationKind) => go(kind, 'closed')

export const awaitUser = (kind: CalibrationKind) => go(kind, 'awaitsUser')

/** Leaves time for the page transition after a sign-in. */
const AFTER_SIGN_IN_MS = 320

onUserChange(userId => {
  const flows = useCalibrationFlow.getState()
  for (const kind of ['radar', 'favorites'] as const) {
    const { step } = flows[kind]
    const wasAsked = step === 'awaitsUser' || step === 'gate'
    if (userId === null || !wasAsked) {
      if (step !== 'closed') go(kind, 'closed')
      continue
    }
    go(kind, 'awaitsUser')
    setTimeout(() => {
      const isWaiting = useCalibrationFlow.getState()[kind].step === 'awaitsUser'
      if (isWaiting && useAuthStore.getState().user?.id === userId) go(kind, 'open')
    }, AFTER_SIGN_IN_MS)
  }
})

/** Opens the map to pick an area. The map screen already uses the unapplied changes. */
export function pickArea(filters: RadarFilters) {
  useRadarStore.setState(state => ({ draft: withArea(filters, shownCalibration(state)) }))
  go('radar', 'picksArea')
}

/** The unapplied calibration while the user picks an area on the map, else null. */
export function useAreaRequest(): Calibration | null {
  const isWaiting = useCalibrationFlow(state => state.radar.step === 'picksArea')
  const calibration = useShownCalibration()
  return isWaiting ? calibration : null
}

type PickedArea = Pick<RadarFilters, 'city' | 'localityCountry' | 'localityCountryCode'> & {
  mapBounds: MapBounds
}

/** Reopens the calibration with the picked area. Null leaves its area unchanged. */
export function answerAreaRequest(area: PickedArea | null) {
  // The user may have left while the place was being looked up.
  if (useCalibrationFlow.getState().radar.step !== 'picksArea') return
  if (area) {
    const { mapBounds, ...place } = area
    useRadarStore.setState(state => {
      const { filters } = shownCalibration(state)
      return { draft: { filters: { ...filters, ...place, calibrationMode: 'MAP', selectedDistricts: [] }, mapBounds } }
    })
  }
  go('radar', 'open')
}
