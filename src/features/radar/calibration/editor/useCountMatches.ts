import { useCallback } from 'react'

import { useCatalogue } from '@/data/catalogue'
import { isOnMap } from '@/domain/listing'

import { type Calibration, prepareMatch } from '../../state/calibration'

/** Returns a function that counts the matching listings of the whole market. */
export function useCountMatches() {
  const { data: catalogue } = useCatalogue({ enabled: false })
  return useCallback(
    (calibration: Calibration) => {
      const isMatch = prepareMatch(calibration)
      return catalogue?.filter(listing => isOnMap(listing) && isMatch(listing)).length ?? 0
    },
    [catalogue],
  )
}
