import { deviceLocation } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

/** Where the user is; null where we may not know. Only with `mayAsk` the permission is asked for. */
export async function locateUser({ mayAsk }: { mayAsk: boolean }): Promise<MapPoint | null> {
  try {
    let permission = await deviceLocation.readPermission()
    if (permission !== 'granted' && mayAsk) permission = await deviceLocation.requestPermission()
    return permission === 'granted' ? await deviceLocation.getPosition() : null
  } catch {
    return null
  }
}
