import { useMemo } from 'react'

import { request, type Result } from '@/core/api'
import { type QueryTiming, requestAsUser, shareRecordsById, userQueryCache, useUserQuery } from '@/core/query'
import { asRecord } from '@/core/read'
import { useBlockedIds } from '@/data/blocks'
import { type ContactThread, readContactThread, readContactThreads } from '@/domain/messages'

export const THREADS_PATH = '/api/mobile/v1/contact/threads'

const KEY = ['contactThreads']

/** All direct threads of the user, in the service's order. List, dock and counters share this query. */
export const useContactThreads = (timing?: QueryTiming) =>
  useUserQuery({
    key: KEY,
    load: ({ token }, signal) => request(THREADS_PATH, { token, signal, read: readContactThreads }),
    structuralSharing: shareRecordsById<ContactThread>,
    ...timing,
  })

const none: readonly ContactThread[] = []

/** Without threads with blocked users, because the service may not know of a new block yet. */
export function useShownThreads(threads: readonly ContactThread[] = none): readonly ContactThread[] {
  const blockedIds = useBlockedIds()
  return useMemo(() => threads.filter(({ peerUserId }) => !blockedIds.has(peerUserId)), [threads, blockedIds])
}

/** Opens the thread with a user; the service creates it if there is none. */
export async function initContactThread(peerUserId: number): Promise<Result<ContactThread>> {
  const answer = await requestAsUser(THREADS_PATH, {
    method: 'POST',
    body: { peerUserId },
    read: data => readContactThread(asRecord(data).thread),
  })
  if (answer.ok) void refetchThreads()
  return answer
}

export async function deleteContactThread(threadId: number): Promise<Result> {
  const answer = await requestAsUser(`${THREADS_PATH}/${threadId}`, { method: 'DELETE' })
  if (answer.ok) await changeThreads(threads => threads.filter(({ id }) => id !== threadId))
  return answer
}

/** The service marks a thread as read when its messages are requested. */
export async function markThreadRead(threadId: number) {
  const isUnread = ({ id, unread }: ContactThread) => id === threadId && unread > 0
  await changeThreads(threads =>
    threads.some(isUnread) ? threads.map(thread => (isUnread(thread) ? { ...thread, unread: 0 } : thread)) : threads,
  )
}

/** Also refetches the list, because a response in flight would bring the old state back. */
async function changeThreads(change: (threads: readonly ContactThread[]) => readonly ContactThread[]) {
  const known = userQueryCache<readonly ContactThread[]>(...KEY)
  const threads = known.get()
  if (!threads || change(threads) === threads) return
  known.update(change)
  await known.invalidate()
}

export const refetchThreads = (): Promise<void> => userQueryCache(...KEY).invalidate()
