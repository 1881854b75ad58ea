import { useEffect, useRef, useState } from 'react'

import { type IsCurrent } from './useOnFocus'

/**
 * For work that a button starts. While it runs, `isBusy` is true and further presses are ignored. `isCurrent` returns
 * false once the component has unmounted.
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
    // `isBusy` is that of the last render: a second tap may come before the next one.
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
