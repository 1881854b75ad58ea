import { useEffect, useRef, useState } from 'react'

import { type IsCurrent } from './useOnFocus'

/**
 * For work that a button starts. While it runs, `isBusy` is true and further presses do nothing; once the component has
 * gone, `isCurrent` is false.
 */
export function useTask<Args extends unknown[]>(work: (isCurrent: IsCurrent, ...args: Args) => Promise<void>) {
  const [isBusy, setIsBusy] = useState(false)
  const state = useRef({ isBusy: false, isMounted: false }).current

  useEffect(() => {
    state.isMounted = true
    return () => {
      state.isMounted = false
    }
  }, [state])

  const run = async (...args: Args) => {
    // The state above is that of the last drawing; two quick taps may come before the next one.
    if (state.isBusy) return
    state.isBusy = true
    setIsBusy(true)
    try {
      await work(() => state.isMounted, ...args)
    } finally {
      state.isBusy = false
      setIsBusy(false)
    }
  }

  return { isBusy, run }
}
