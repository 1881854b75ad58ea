import { useEffect, useEffectEvent, useState } from 'react'

import { type Result } from '@/core/api'

import { checkIsTaken } from './accountApi'

export type Availability = 'idle' | 'loading' | 'available' | 'taken'

type Options = {
  /** Debounce time before the service is asked. */
  pauseMs: number
  /** Shows "loading" during the pause too; otherwise the last result stays until the service is asked. */
  isEager?: boolean
  onResult?: (result: 'available' | 'taken') => void
}

/** Whether an email address or phone number is still free. `value` is null while there is nothing to ask about. */
export function useAvailability(
  field: 'email' | 'phone',
  value: string | null,
  { pauseMs, isEager = false, onResult }: Options,
): Availability {
  const [status, setStatus] = useState<Availability>('idle')
  const show = useEffectEvent((answer: Result<boolean>) => {
    if (!answer.ok) return setStatus('idle')
    const result = answer.value ? 'taken' : 'available'
    setStatus(result)
    onResult?.(result)
  })

  useEffect(() => {
    if (value === null) return setStatus('idle')
    if (isEager) setStatus('loading')
    const check = new AbortController()
    const timer = setTimeout(async () => {
      setStatus('loading')
      const answer = await checkIsTaken(field, value, check.signal)
      if (!check.signal.aborted) show(answer)
    }, pauseMs)
    return () => {
      clearTimeout(timer)
      check.abort()
    }
  }, [field, value, pauseMs, isEager])

  return status
}
