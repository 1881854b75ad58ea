import { type Address, type Failure, isLost, type Result } from '@/core/api'
import { currentSession, requestAsUser, userAnswer } from '@/core/query'
import { asRecord } from '@/core/read'

import { type Auction, readAuction } from './auction'
import { AUCTIONS, type FoundAuction, loadAuction, PATH } from './queries'

/** What the screens of the present user show of auctions. */
function shownAuctions() {
  const all = userAnswer(AUCTIONS)
  const live = userAnswer<readonly Auction[]>(AUCTIONS, 'live')
  const single = (id: number) => userAnswer<FoundAuction>(AUCTIONS, 'one', id)
  const session = currentSession()
  return {
    show(auction: Auction) {
      // Another user who came meanwhile may see less of it.
      if (currentSession()?.userId !== session?.userId) return
      single(auction.id).change(() => ({ auction }))
      live.change(auctions => auctions.map(shown => (shown.id === auction.id ? auction : shown)))
    },
    renew: () => void all.renew(),
  }
}

async function change(path: string, call: Omit<Address, 'path'>): Promise<Result<Auction>> {
  const shown = shownAuctions()
  const answer = await requestAsUser(PATH + path, { ...call, read: data => readAuction(asRecord(data).event) })
  if (answer.ok) shown.show(answer.value)
  // A refusal means that something has changed, too.
  shown.renew()
  return answer
}

/** Nobody waits for long again who has just waited in vain. */
const SECOND_LOOK_MS = 8000

/** Gives the auction after the bid. */
export async function placeAuctionBid(id: number, amount: number): Promise<Result<Auction>> {
  const token = currentSession()?.token ?? null
  const answer = await change(`/events/${id}/bids`, { method: 'POST', body: { amount } })
  if (answer.ok || !mayHaveCounted(answer)) return answer
  const found = await loadAuction(`/events/${id}`, { token, timeoutMs: SECOND_LOOK_MS })
  const auction = found.ok ? found.value.auction : null
  const hasCounted = auction?.recentBids.some(bid => bid.isMine && bid.amount === amount)
  return auction && hasCounted ? { ok: true, value: auction } : answer
}

/** The service may have taken what it couldn't answer any more. */
const mayHaveCounted = (failure: Failure) => isLost(failure) || failure.kind === 'broken'

export const cancelAuctionEvent = (id: number) =>
  change(`/events/${id}`, { method: 'PATCH', body: { status: 'CANCELLED' } })

export type AuctionDraft = {
  offerId: number
  title: string
  description: string
  startPrice: number
  /** Below it nobody wins. */
  reservePrice: number | null
  minIncrement: number | null
  startsAt: string
  endsAt: string
}

export const createAuctionEvent = ({ title, description, ...draft }: AuctionDraft) =>
  change('/events', {
    method: 'POST',
    body: {
      ...draft,
      title: title.trim() || undefined,
      description: description.trim() || undefined,
      publish: true,
    },
  })
