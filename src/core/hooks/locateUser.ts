import { deviceLocation } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

import { withTimeoutOrNull } from '../wait'

const PATIENCE_MS = 15_000

type Locating = {
  /** For the permission, unless the user has refused it. */
  mayAsk?: boolean
  /** The user has just asked for what needs it: then we may ask again, as far as the system lets us. */
  isWanted?: boolean
}

/** Whether the app may know where the user is. Never fails. */
export async function ensureLocationPermission({ mayAsk = false, isWanted = false }: Locating): Promise<boolean> {
  try {
    const permission = await deviceLocation.readPermission()
    const asks = permission !== 'granted' && (isWanted || (mayAsk && permission === 'undetermined'))
    return (asks ? await deviceLocation.requestPermission() : permission) === 'granted'
  } catch {
    return false
  }
}

/** Where the user is; null where we may not know. */
export async function locateUser(locating: Locating): Promise<MapPoint | null> {
  if (!(await ensureLocationPermission(locating))) return null
  return withTimeoutOrNull(deviceLocation.getPosition({ isWanted: locating.isWanted }), PATIENCE_MS)
}
