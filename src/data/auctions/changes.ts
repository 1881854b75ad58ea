import { type Address, type Result } from '@/core/api'
import { currentSession, requestOnce, userAnswer } from '@/core/query'
import { asRecord } from '@/core/read'
import { isSameUser } from '@/core/session'

import { type Auction, readAuction } from './auction'
import { AUCTIONS, type FoundAuction, loadAuction, PATH } from './queries'

/** What the screens of the present user show of auctions. */
function shownAuctions() {
  const all = userAnswer(AUCTIONS)
  const live = userAnswer<readonly Auction[]>(AUCTIONS, 'live')
  const single = (id: number) => userAnswer<FoundAuction>(AUCTIONS, 'one', id)
  const userId = currentSession()?.userId
  return {
    show(auction: Auction) {
      // Another user who came meanwhile may see less of it.
      if (!isSameUser(userId)) return
      single(auction.id).change(() => ({ auction }))
      live.change(auctions => auctions.map(shown => (shown.id === auction.id ? auction : shown)))
    },
    renew: () => void all.renew(),
  }
}

type Change = Omit<Address, 'path'> & {
  /** Where the auction is found when no answer came, and how it shows then that the change was made. */
  place: string
  isDone: (auction: Auction) => boolean
}

async function change(path: string, { place, isDone, ...call }: Change): Promise<Result<Auction>> {
  const session = currentSession()
  const shown = shownAuctions()
  const find = async () => {
    const found = await loadAuction(place, { token: session?.token ?? null })
    const auction = found.ok ? found.value.auction : null
    return auction && isDone(auction) ? auction : null
  }
  const read = (data: unknown) => readAuction(asRecord(data).event)
  const answer = await requestOnce<Auction>(PATH + path, { ...call, read, find }, session)
  if (answer.ok) shown.show(answer.value)
  // A refusal means that something has changed, too.
  shown.renew()
  return answer
}

/** Gives the auction after the bid. */
export const placeAuctionBid = (id: number, amount: number) =>
  change(`/events/${id}/bids`, {
    method: 'POST',
    body: { amount },
    place: `/events/${id}`,
    isDone: ({ recentBids }) => recentBids.some(bid => bid.isMine && bid.amount === amount),
  })

export const cancelAuctionEvent = (id: number) =>
  change(`/events/${id}`, {
    method: 'PATCH',
    body: { status: 'CANCELLED' },
    place: `/events/${id}`,
    isDone: ({ status }) => status === 'CANCELLED',
  })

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
  return change('/events', {
    method: 'POST',
    body: { ...draft, ...words, publish: true },
    place: `/offers/${draft.offerId}`,
    isDone: ({ isHost, startsAt }) => isHost && startsAt === Date.parse(draft.startsAt),
  })
}
