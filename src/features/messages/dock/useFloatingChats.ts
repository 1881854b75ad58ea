import { useEffect, useMemo } from 'react'

import { useContactThreads, useShownThreads } from '@/data/contactThreads'
import { type ContactThread } from '@/domain/messages'

import { useContactThreadPrefsStore } from '../threads/threadPrefs'
import { useFloatingChatsStore } from './floatingChats'

/** The chats of the dock, as the list of threads has them now. Those of blocked people are gone. */
export function useFloatingChats(): readonly ContactThread[] {
  const threads = useShownThreads(useContactThreads({ during: 'mounted' }).data)
  const threadIds = useFloatingChatsStore(state => state.threadIds)
  useEffect(() => void useContactThreadPrefsStore.getState().hydrate(), [])
  return useMemo(
    () => threadIds.flatMap(threadId => threads.find(({ id }) => id === threadId) ?? []),
    [threadIds, threads],
  )
}
