import { useEffect } from 'react'

import { isSameUser, useAuthStore } from '@/core/session'

import { type Calibration, switched } from './calibration'
import { useRadarStore } from './radarStore'
import { loadRadarCommittedState, restored } from './savedCalibrations'
import { fetchPreference, postPreference } from './savedPreference'

const RETRY_MS = 10_000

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
  const isWanted = () => isSameUser(session.userId) && !useRadarStore.getState().isRestored
  const stored = await loadRadarCommittedState(session.userId)
  if (!isWanted()) return
  if (stored) {
    // A radar that went off with the last sign-out would go on sending its pushes.
    postPreference(session, apply(restored(stored)))
    return
  }
  const preference = await fetchPreference(session)
  if (!isWanted()) return
  if (preference) apply(preference)
  else if (preference === null) useRadarStore.setState({ isRestored: true })
  else setTimeout(() => isWanted() && void restoreCalibration(session), RETRY_MS)
}

/** The session knows whether the radar is on, whatever was true when the calibration was stored. */
function apply(calibration: Calibration): Calibration {
  const applied = switched(calibration, useAuthStore.getState().isRadarActive)
  useRadarStore.setState({ applied, isRestored: true })
  return applied
}
