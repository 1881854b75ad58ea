import { useEffect, useMemo } from 'react'

import { useContactThreads, useShownThreads } from '@/data/contactThreads'
import { type ContactThread } from '@/domain/messages'

import { useContactThreadPrefsStore } from '../threads/threadPrefs'
import { useFloatingChatsStore } from './floatingChats'

/** The dock's chats with their latest data, without those of blocked users. */
export function useFloatingChats(): readonly ContactThread[] {
  const threads = useShownThreads(useContactThreads({ during: 'mounted' }).data)
  const threadIds = useFloatingChatsStore(state => state.threadIds)
  useEffect(() => void useContactThreadPrefsStore.getState().hydrate(), [])
  return useMemo(
    () => threadIds.flatMap(threadId => threads.find(({ id }) => id === threadId) ?? []),
    [threadIds, threads],
  )
}
