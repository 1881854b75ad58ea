import { userQueryCache } from '@/core/query'
import { type Auction } from '@/domain/events'

import { changeEvent, checkEvent, eventTexts } from '../events'
import { auctions, LIVE } from './queries'

/** Returns the auction after the bid. */
export async function placeAuctionBid(id: number, amount: number) {
  const live = userQueryCache<readonly Auction[]>(auctions.root, LIVE)
  const event = { ...auctions, path: `/events/${id}` }
  const answer = await changeEvent({
    ...auctions,
    path: `${event.path}/bids`,
    method: 'POST',
    body: { amount },
    find: checkEvent(event, ({ recentBids }) => recentBids.some(bid => bid.isMine && bid.amount === amount)),
  })
  // The next bid starts from the price in this list.
  if (answer.ok) live.update(shown => shown.map(auction => (auction.id === id ? answer.value : auction)))
  return answer
}

export function cancelAuctionEvent(id: number) {
  const event = { ...auctions, path: `/events/${id}` }
  return changeEvent({
    ...event,
    method: 'PATCH',
    body: { status: 'CANCELLED' },
    find: checkEvent(event, ({ status }) => status === 'CANCELLED'),
  })
}

type AuctionDraft = {
  offerId: number
  title: string
  description: string
  startPrice: number
  /** Bids below it don't win. */
  reservePrice: number | null
  minIncrement: number | null
  startsAt: string
  endsAt: string
}

export function createAuctionEvent(draft: AuctionDraft) {
  const isIt = ({ isHost, startsAt }: Auction) => isHost && startsAt === Date.parse(draft.startsAt)
  return changeEvent({
    ...auctions,
    path: '/events',
    method: 'POST',
    body: { ...draft, ...eventTexts(draft), publish: true },
    find: checkEvent({ ...auctions, path: `/offers/${draft.offerId}` }, isIt),
  })
}
