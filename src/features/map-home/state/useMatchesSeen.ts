import { useEffect } from 'react'

import { useScreenFocus } from '@/core/hooks'
import { useRadarStore } from '@/features/radar'

/** While the map is before the user, he sees the radar's matches. */
export function useMatchesSeen() {
  const isFocused = useScreenFocus()
  const matchIds = useRadarStore(state => state.matchIds)
  const isKnown = useRadarStore(state => state.seenMatchIds !== null)
  useEffect(() => {
    if (isKnown && isFocused) useRadarStore.getState().markMatchesSeen()
  }, [isKnown, isFocused, matchIds])
}
