import { useAreaRequest } from '@/features/radar'

import { useHome } from '../state/homeStore'

export type PickPurpose = 'RADAR' | 'SEARCH'

/** Returns what the picked area is for. Null if none is being picked. The radar is calibrated only in its own tab. */
export function usePickPurpose(): PickPurpose | null {
  const isForSearch = useHome(state => state.isPickingArea)
  const isInRadarTab = useHome(state => state.scope === null)
  const request = useAreaRequest()
  if (isForSearch) return 'SEARCH'
  return isInRadarTab && request ? 'RADAR' : null
}
