import { deviceLocation } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

import { inTime } from '../wait'

const PATIENCE_MS = 15_000

type Locating = {
  /** For the permission. */
  mayAsk: boolean
  /** The user has just asked for what needs it. */
  isWanted?: boolean
}

/** Where the user is; null where we may not know. */
export async function locateUser({ mayAsk, isWanted }: Locating): Promise<MapPoint | null> {
  try {
    let permission = await deviceLocation.readPermission()
    if (permission !== 'granted' && mayAsk) permission = await deviceLocation.requestPermission()
    return permission === 'granted' ? await inTime(deviceLocation.getPosition({ isWanted }), PATIENCE_MS) : null
  } catch {
    return null
  }
}
