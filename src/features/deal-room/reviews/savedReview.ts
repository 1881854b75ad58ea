import { queryClient, userKey, useUserQuery } from '@/core/query'
import { parseMaybeJson } from '@/core/values'
import { type DealReview } from '@/domain/deals'
import { storage } from '@/platform/storage'

type GivenReview = { rating: number; review: string }

const keyOf = (dealId: number) => ['savedReview', dealId]
const storageKeyOf = (dealId: number, userId: number) => `dealReview:${dealId}:${userId}`

/** The user's review as saved on this device, because its message may never have reached the chat. Null if none. */
export const useSavedReview = (dealId: number, isWanted: boolean): GivenReview | null =>
  useUserQuery<GivenReview | null>({
    key: keyOf(dealId),
    load: async ({ userId }) => ({ ok: true, value: readSaved(await storage.get(storageKeyOf(dealId, userId))) }),
    during: 'mounted',
    enabled: isWanted,
  }).data ?? null

function readSaved(text: string | null): GivenReview | null {
  const { rating, review } = parseMaybeJson(text)
  const stars = Number(rating)
  return stars >= 1 && stars <= 5 ? { rating: stars, review: String(review ?? '') } : null
}

export async function saveReview({ dealId, senderId = 0, rating, review = '' }: DealReview): Promise<void> {
  queryClient.setQueryData<GivenReview>(userKey(senderId, ...keyOf(dealId)), { rating, review })
  await storage.set(storageKeyOf(dealId, senderId), JSON.stringify({ rating, review, senderId }))
}
