import { useEffect, useEffectEvent, useState } from 'react'

import { checkIsTaken } from './accountApi'

export type Availability = 'idle' | 'loading' | 'available' | 'taken'

type Options = {
  /** How long nothing may have been typed before the service is asked. */
  pauseMs: number
  /** Shows "loading" during the pause too; otherwise the last result stays until the service is asked. */
  isEager?: boolean
  onResult?: (result: 'available' | 'taken') => void
}

/** Whether an e-mail address or phone number is still free. `value` is null while there is nothing to ask about. */
export function useAvailability(
  field: 'email' | 'phone',
  value: string | null,
  { pauseMs, isEager = false, onResult }: Options,
): Availability {
  const [status, setStatus] = useState<Availability>('idle')
  const answer = useEffectEvent((isTaken: boolean | undefined) => {
    const result = isTaken === undefined ? 'idle' : isTaken ? 'taken' : 'available'
    setStatus(result)
    if (result !== 'idle') onResult?.(result)
  })

  useEffect(() => {
    if (value === null) return setStatus('idle')
    if (isEager) setStatus('loading')
    const check = new AbortController()
    const timer = setTimeout(async () => {
      setStatus('loading')
      const isTaken = await checkIsTaken(field, value, check.signal)
      if (!check.signal.aborted) answer(isTaken)
    }, pauseMs)
    return () => {
      clearTimeout(timer)
      check.abort()
    }
  }, [field, value, pauseMs, isEager])

  return status
}
