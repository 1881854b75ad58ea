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

/** The service may have done what it couldn't answer any more: then the auction, found at `place`, tells. */
async function changeAndCheck(
  path: string,
  call: Omit<Address, 'path'>,
  place: string,
  isDone: (auction: Auction) => boolean,
): Promise<Result<Auction>> {
  const token = currentSession()?.token ?? null
  const answer = await change(path, call)
  if (answer.ok || !mayBeDone(answer)) return answer
  const found = await loadAuction(place, { token, timeoutMs: SECOND_LOOK_MS })
  const auction = found.ok ? found.value.auction : null
  return auction && isDone(auction) ? { ok: true, value: auction } : answer
}

const mayBeDone = (failure: Failure) => isLost(failure) || failure.kind === 'broken'

/** Gives the auction after the bid. */
export const placeAuctionBid = (id: number, amount: number) =>
  changeAndCheck(`/events/${id}/bids`, { method: 'POST', body: { amount } }, `/events/${id}`, ({ recentBids }) =>
    recentBids.some(bid => bid.isMine && bid.amount === amount),
  )

export const cancelAuctionEvent = (id: number) =>
  changeAndCheck(
    `/events/${id}`,
    { method: 'PATCH', body: { status: 'CANCELLED' } },
    `/events/${id}`,
    ({ status }) => status === 'CANCELLED',
  )

type AuctionDraft = {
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

export function createAuctionEvent({ title, description, ...draft }: AuctionDraft) {
  const words = { title: title.trim() || undefined, description: description.trim() || undefined }
  const call = { method: 'POST', body: { ...draft, ...words, publish: true } } as const
  const isIt = ({ isHost, startsAt }: Auction) => isHost && startsAt === Date.parse(draft.startsAt)
  return changeAndCheck('/events', call, `/offers/${draft.offerId}`, isIt)
}
