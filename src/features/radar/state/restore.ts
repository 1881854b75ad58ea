import { useEffect } from 'react'

import { isSameSession, useAuthStore } from '@/core/session'

import { type Calibration, switched } from './calibration'
import { useRadarStore } from './radarStore'
import { loadRadarCommittedState, restored } from './savedCalibrations'
import { fetchPreference, postPreference } from './savedPreference'

/** Brings the signed-in user's last calibration back: the one of this device, else the one that the service keeps. */
export function useRestoredCalibration() {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  const isRestored = useRadarStore(state => state.isRestored)
  useEffect(() => {
    if (userId && token && !isRestored) void restoreCalibration({ userId, token })
  }, [userId, token, isRestored])
}

async function restoreCalibration(session: { userId: number; token: string }) {
  // Not for the next user, nor in place of what was applied meanwhile.
  const isWanted = () => isSameSession(session.token) && !useRadarStore.getState().isRestored
  const stored = await loadRadarCommittedState(session.userId)
  if (!isWanted()) return
  if (stored) {
    const calibration = restored(stored)
    apply(calibration)
    void postPreference(session, calibration)
    return
  }
  const preference = await fetchPreference(session)
  if (isWanted()) apply(preference)
}

/** The session knows whether the radar is on, whatever was true when the calibration was stored. */
function apply(calibration: Calibration | null) {
  const { isRadarActive } = useAuthStore.getState()
  const applied = calibration && switched(calibration, isRadarActive)
  useRadarStore.setState({ ...(applied && { applied }), isRestored: true })
}
