import { deviceLocation } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

import { withTimeoutOrNull } from '../wait'

const PATIENCE_MS = 15_000

type Locating = {
  /** Asks for the permission if the user hasn't decided yet. */
  mayAsk?: boolean
  /**
   * The user has just asked for something that needs the location: asks even after a refusal, if the system allows it.
   */
  isWanted?: boolean
}

/** Whether the app may read the device's location. Never throws. */
export async function ensureLocationPermission({ mayAsk = false, isWanted = false }: Locating): Promise<boolean> {
  try {
    const permission = await deviceLocation.readPermission()
    const asks = permission !== 'granted' && (isWanted || (mayAsk && permission === 'undetermined'))
    return (asks ? await deviceLocation.requestPermission() : permission) === 'granted'
  } catch {
    return false
  }
}

/** The user's position; null without permission, or if the device doesn't find it in time. */
export async function locateUser(locating: Locating): Promise<MapPoint | null> {
  if (!(await ensureLocationPermission(locating))) return null
  return withTimeoutOrNull(deviceLocation.getPosition({ isWanted: locating.isWanted }), PATIENCE_MS)
}
