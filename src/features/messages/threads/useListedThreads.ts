import { useEffect, useMemo } from 'react'

import { useContactThreads, useShownThreads } from '@/data/contactThreads'
import { type ContactThread } from '@/domain/messages'

import { sortContactThreads, useContactThreadPrefsStore } from './threadPrefs'

const POLL_MS = 5000

/** The direct chats in the user's order. */
export function useListedThreads() {
  const query = useContactThreads({ refetchInterval: POLL_MS })
  const shown = useShownThreads(query.data)
  const order = useContactThreadPrefsStore(prefs => prefs.order)
  const hidden = useContactThreadPrefsStore(prefs => prefs.hidden)
  useEffect(() => void useContactThreadPrefsStore.getState().hydrate(), [])
  const threads = useMemo<readonly ContactThread[]>(
    () => sortContactThreads(shown, { order, hidden }),
    [shown, order, hidden],
  )
  return { threads, isLoaded: query.data !== undefined, error: query.error, reload: query.refetch }
}
