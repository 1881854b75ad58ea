import { useMemo } from 'react'

import { isUnanswered, request, type Result } from '@/core/api'
import {
  currentSession,
  type QueryTiming,
  requestAsUser,
  shareRecordsById,
  userQueryCache,
  type UserSession,
  useUserQuery,
} from '@/core/query'
import { asRecord, readId } from '@/core/read'
import { useBlockedIds } from '@/data/blocks'
import { invalidateListing } from '@/data/listing'
import { type Deal, readDeals } from '@/domain/deals'

import { dealMessagesKey, DEALS_PATH, dealsKey } from './keys'

/** All deals of the user, ended ones too, in the service's order. All screens share this query. */
export const useDeals = (timing?: QueryTiming) =>
  useUserQuery({
    key: dealsKey,
    load: fetchDealList,
    structuralSharing: shareRecordsById<Deal>,
    showsListings: true,
    ...timing,
  })

export async function fetchDealList(
  { userId, token }: UserSession,
  signal: AbortSignal,
): Promise<Result<readonly Deal[]>> {
  const answer = await request(DEALS_PATH, { token, signal, read: deals => readDeals(deals, userId) })
  if (answer.ok) invalidateChangedChats(answer.value)
  return answer
}

/** Invalidates the cached messages of deals that have changed since the last list. */
function invalidateChangedChats(deals: readonly Deal[]) {
  const earlier = new Map(getCachedDeals().map(deal => [deal.id, deal.updatedAt]))
  for (const { id, updatedAt } of deals) {
    if (earlier.has(id) && earlier.get(id) !== updatedAt) {
      void userQueryCache(...dealMessagesKey(id)).invalidate()
    }
  }
}

const none: readonly Deal[] = []

const LEFT_OUT = ['ARCHIVED', 'CANCELLED', 'REJECTED', 'EXPIRED']

/** The deals for the list: without those that came to nothing, and those with blocked users. */
export function useShownDeals(deals: readonly Deal[] = none): readonly Deal[] {
  const blockedIds = useBlockedIds()
  return useMemo(
    () =>
      deals.filter(({ status, counterparty }) => !LEFT_OUT.includes(status) && !blockedIds.has(counterparty.id ?? 0)),
    [deals, blockedIds],
  )
}

export const sumUnread = (deals: readonly Deal[] = none): number => deals.reduce((sum, { unread }) => sum + unread, 0)

/** Opens the deal room for a listing; the service creates it if there is none. */
export async function openDeal(offerId: number): Promise<Result<number>> {
  const answer = await requestAsUser('/api/deals/init', {
    method: 'POST',
    body: { offerId },
    read: data => readId(asRecord(asRecord(data).deal).id),
  })
  if (answer.ok) void refetchDeals()
  // The home may have been sold since its page was loaded.
  else if (!isUnanswered(answer)) invalidateListing(offerId)
  return answer
}

export const refetchDeals = (): Promise<void> => userQueryCache(...dealsKey).invalidate()

/** The deal's current state; the cached one if the service can't be reached. */
export async function fetchDeal(dealId: number): Promise<Deal | undefined> {
  const session = currentSession()
  const answer = session && (await fetchDealList(session, new AbortController().signal))
  return (answer?.ok ? answer.value : getCachedDeals()).find(({ id }) => id === dealId)
}

export const getCachedDeals = (): readonly Deal[] => userQueryCache<readonly Deal[]>(...dealsKey).get() ?? none
