import { auctionCanBid, auctionIsOver, readAuction, readOpenHouse } from '@/domain/events'
import { getOfferLifecycleState, listingStatusGroup } from '@/domain/listing'

import { inHours, type Offered, type Scene } from './scene'

const AUCTION = '/api/mobile/v1/auction'
const OPEN_HOUSE = '/api/mobile/v1/open-house'

export const atEvents = async (scene: Scene): Promise<Offered[]> => [
  ...(await atAuction(scene)),
  ...(await atOpenHouse(scene)),
  ...newEvents(scene),
]

async function atAuction({ world, value, ask }: Scene): Promise<Offered[]> {
  const auction = readAuction((await ask(`GET ${AUCTION}/offers/${world.listingId}`)).answer.event)
  if (!auction) return []
  const { id, nextMinBid, isHost } = auction
  const bid = () => ask(`POST ${AUCTION}/events/${id}/bids`, { amount: nextMinBid + 1000 * (value % 5) })
  const callOff = () => ask(`PATCH ${AUCTION}/events/${id}`, { status: 'CANCELLED' })
  return [
    ...(auctionCanBid(auction, Date.now()) ? [{ name: `bids in auction ${id}`, take: bid }] : []),
    ...(isHost && !auctionIsOver(auction, Date.now())
      ? [{ name: `cancels auction ${id}`, isRare: true, take: callOff }]
      : []),
  ]
}

async function atOpenHouse({ world, ask }: Scene): Promise<Offered[]> {
  const day = readOpenHouse((await ask(`GET ${OPEN_HOUSE}/offers/${world.listingId}`)).answer.event)
  if (!day) return []
  const callOff = () => ask(`PATCH ${OPEN_HOUSE}/events/${day.id}`, { status: 'CANCELLED' })
  if (day.isHost) return [{ name: `cancels open house ${day.id}`, isRare: true, take: callOff }]
  return day.slots
    .filter(({ endsAt, isFull, reservationId }) => endsAt > Date.now() && (reservationId !== null || !isFull))
    .map(({ id, reservationId }) => {
      const book = () => ask(`POST ${OPEN_HOUSE}/slots/${id}/reservations`, { guestCount: 1, note: '' })
      const giveUp = () => ask(`DELETE ${OPEN_HOUSE}/reservations/${reservationId}`)
      return reservationId === null
        ? { name: `books a visit at open house ${day.id}`, take: book }
        : { name: `cancels a visit at open house ${day.id}`, take: giveUp }
    })
}

/** Actions of an owner whose home is on the market. */
function newEvents({ world, person, offer, value, ask }: Scene): Offered[] {
  const isOnMarket = listingStatusGroup(offer.status) === 'ACTIVE' && !getOfferLifecycleState(offer).isClosed
  if (person.role !== 'owner' || !isOnMarket) return []
  const about = { offerId: world.listingId, publish: true }
  const times = { startsAt: inHours(value % 2), endsAt: inHours(12 + (value % 40)) }
  const prices = { startPrice: 450_000, reservePrice: value % 3 ? null : 460_000, minIncrement: null }
  const slot = { startsAt: inHours(10 + (value % 90)), endsAt: inHours(11 + (value % 90)), capacity: 1 + (value % 2) }
  const visits = { visitMode: value % 2 ? 'FLEX' : 'SLOT_30', slots: [slot] }
  return [
    { name: 'auctions the home', take: () => ask(`POST ${AUCTION}/events`, { ...about, ...times, ...prices }) },
    { name: 'announces an open house', take: () => ask(`POST ${OPEN_HOUSE}/events`, { ...about, ...visits }) },
  ]
}
