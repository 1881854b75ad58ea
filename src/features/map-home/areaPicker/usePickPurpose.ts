import { useAreaRequest } from '@/features/radar'

import { useHome } from '../state/homeStore'

export type PickPurpose = 'RADAR' | 'SEARCH'

/** What an area on the map is being picked for. The radar is calibrated in its own tab only. */
export function usePickPurpose(): PickPurpose | null {
  const isForSearch = useHome(state => state.isPickingArea)
  const isInRadarTab = useHome(state => state.scope === null)
  const request = useAreaRequest()
  if (isForSearch) return 'SEARCH'
  return isInRadarTab && request ? 'RADAR' : null
}
