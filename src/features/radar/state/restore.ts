import { useEffect } from 'react'

import { isSameUser, useAuthStore } from '@/core/session'

import { type Calibration, switched } from './calibration'
import { useRadarStore } from './radarStore'
import { loadRadarCommittedState, withDefaults } from './savedCalibrations'
import { fetchPreference, postPreference } from './savedPreference'

const RETRY_MS = 10_000

/** Restores the user's last calibration from this device, else from the service. */
export function useRestoredCalibration() {
  const userId = useAuthStore(state => state.user?.id)
  const token = useAuthStore(state => state.token)
  const isRestored = useRadarStore(state => state.isRestored)
  useEffect(() => {
    if (userId && token && !isRestored) void restoreCalibration({ userId, token })
  }, [userId, token, isRestored])
}

async function restoreCalibration(session: { userId: number; token: string }) {
  // False if another user has signed in, or a calibration was applied meanwhile.
  const isWanted = () => isSameUser(session.userId) && !useRadarStore.getState().isRestored
  const stored = await loadRadarCommittedState(session.userId)
  if (!isWanted()) return
  if (stored) {
    // The last sign-out may have switched the radar off only on this device, so the service would go on sending pushes.
    postPreference(session, apply(withDefaults(stored)))
    return
  }
  const preference = await fetchPreference(session)
  if (!isWanted()) return
  if (preference) apply(preference)
  else if (preference === null) useRadarStore.setState({ isRestored: true })
  else setTimeout(() => isWanted() && void restoreCalibration(session), RETRY_MS)
}

/** The session decides whether the radar is on, not the stored calibration. */
function apply(calibration: Calibration): Calibration {
  const applied = switched(calibration, useAuthStore.getState().isRadarActive)
  useRadarStore.setState({ applied, isRestored: true })
  return applied
}
