import { type Failure } from '@/core/api'
import { memoizeOne } from '@/core/memo'
import { currentSession, requestAsUser, userQueryCache } from '@/core/query'

import { createIdList } from '../idList'
import { readBlocks, toUserId } from './readBlocks'

export { type BlockedUserSummary } from './readBlocks'

/** `error` is the service's code, "INVALID_USER_ID", or "UNKNOWN" for a refusal without a code. */
export type BlockResult = { ok: true } | { ok: false; error: string }

const PATH = '/api/mobile/v1/blocks'

const blocks = createIdList({
  keyOf: user => `@brontavi_blocked_v1_${user}`,
  pendingKey: '@brontavi_blocks_pending_v1',
  load: (session, signal) => requestAsUser(PATH, { signal, read: readBlocks }, session),
  send: async (id, isBlocked, session) => {
    const answer = isBlocked
      ? await requestAsUser(PATH, { method: 'POST', body: { targetUserId: id } }, session)
      : await requestAsUser(`${PATH}/${id}`, { method: 'DELETE' }, session)
    // Cached responses are stale: the service leaves out messages and listings of blocked users.
    if (answer.ok) void userQueryCache().invalidate()
    return answer
  },
  isRefusal: ({ kind }) => kind === 'refused',
})

// One set for all components, because the catalogue is filtered anew for each other one.
const toSet = memoizeOne((ids: readonly number[]): ReadonlySet<number> => new Set(ids))

export const useBlockedIds = () => blocks.useList(toSet)

/** Keeps the list up to date. Returns the users with their names, once loaded. */
export const useBlockedUsers = blocks.useSync

/** Failures that the user is told of. */
const isReported = ({ kind }: Failure) => kind === 'refused' || kind === 'signedOut'

/** Applies at once, and is sent again later if the service can't be reached. */
export async function blockUser(targetId: unknown): Promise<BlockResult> {
  const id = toUserId(targetId)
  if (!id || !currentSession()) return { ok: false, error: 'INVALID_USER_ID' }
  const answer = await blocks.put(id, true, isReported)
  return answer.ok || !isReported(answer) ? { ok: true } : { ok: false, error: answer.code ?? 'UNKNOWN' }
}

/** Optimistic and retried, like `blockUser`. */
export async function unblockUser(id: number): Promise<void> {
  if (blocks.has(id)) await blocks.put(id, false)
}
