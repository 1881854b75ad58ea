import { useEffect, useState } from 'react'

import {
  bootstrapAppRatingSession,
  shouldOfferAppRatingPrompt,
  subscribeAppRatingPromptEvaluation,
} from '@/core/rating'
import { appState } from '@/platform/appState'

import { AppRatingDialog } from './AppRatingDialog'

/** Counts the start of the app, and asks at a good moment: now, on a return to the app, or right after a success. */
export function AppRatingPrompt() {
  const [isOpen, setIsOpen] = useState(false)
  useEffect(() => {
    let isCurrent = true
    const evaluate = async () => {
      if ((await shouldOfferAppRatingPrompt()) && isCurrent) setIsOpen(true)
    }
    void bootstrapAppRatingSession().then(evaluate)
    const stops = [
      subscribeAppRatingPromptEvaluation(() => void evaluate()),
      appState.onChange(status => {
        if (status === 'active') void evaluate()
      }),
    ]
    return () => {
      isCurrent = false
      stops.forEach(stop => stop())
    }
  }, [])
  // Unmounted when closed, so that each opening starts with fresh state.
  return isOpen && <AppRatingDialog onClose={() => setIsOpen(false)} />
}
