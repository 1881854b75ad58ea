import { asRecord, readEach } from '@/core/read'
import { type Deal, type DealChat, deriveNegotiation, isSoldToAnother, readDealChat, readDeals } from '@/domain/deals'
import { readAuction, readOpenHouse, standingIn } from '@/domain/events'
import { getOfferLifecycleState } from '@/domain/listing'

import { ask, hasBlocked, type Person, stored, type World } from './world'

/** A deal as one side's app shows it. */
export interface Talk {
  deal: Deal
  chat: DealChat
  negotiation: ReturnType<typeof deriveNegotiation>
}

export async function talksOf(world: World, person: Person): Promise<Talk[]> {
  const { answer } = await ask(world, person, 'GET /api/mobile/v1/deals')
  const talks: Talk[] = []
  for (const deal of readDeals(answer, person.id) ?? []) {
    const chat = readDealChat((await ask(world, person, `GET /api/mobile/v1/deals/${deal.id}/messages?t=1`)).answer)!
    talks.push({ deal, chat, negotiation: deriveNegotiation({ chat, deal, viewerId: person.id }) })
  }
  return talks
}

/** Everything that the app shows a user at the moment. */
export interface Sight {
  talks: readonly Talk[]
  /** What the user would want to be notified of losing, with the time when it expires. */
  held: ReadonlyMap<string, number>
  /** Ids of the listings that the user has bought or won. */
  homes: ReadonlySet<number | null>
  /** What the listing's page shows: "ACTIVE", "PENDING" or "closed". */
  page: string
}

export async function look(world: World, person: Person): Promise<Sight> {
  const talks = await talksOf(world, person)
  const bids = await ask(world, person, 'GET /api/mobile/v1/auction/events?scope=bids')
  const visits = await ask(world, person, 'GET /api/mobile/v1/open-house/events?scope=reservations')

  const held = new Map<string, number>()
  const homes = new Set<number | null>()
  const discussed = new Set<number | null>()
  const peers = Object.values(world.people)
  for (const { deal, chat, negotiation } of talks) {
    // Users get no notifications about people whom they have blocked.
    const peer = peers.find(({ id }) => id === deal.counterparty.id)
    const isOver = negotiation.isFinalized || isSoldToAnother(deal.status)
    if (negotiation.isFinalized && person.id === deal.buyer.id && !deal.isListedAgain) {
      held.set(`home by deal ${deal.id}`, Infinity)
      homes.add(deal.offerId)
    }
    if (!isOver && chat.messages.length > 0 && !(peer && hasBlocked(world, person.id, peer.id))) {
      held.set(`talk in deal ${deal.id}`, Infinity)
      discussed.add(deal.offerId)
    }
  }
  for (const auction of readEach(bids.answer.bids, json => readAuction(asRecord(json).event)) ?? []) {
    const standing = standingIn(auction)
    // The winner may have bought the home in a deal already.
    if (standing === 'won' && !homes.has(auction.offerId)) {
      held.set(`home by auction ${auction.id}`, Infinity)
      homes.add(auction.offerId)
    }
    if (standing === 'leading') held.set(`lead in auction ${auction.id}`, Infinity)
  }
  for (const day of readEach(visits.answer.reservations, json => readOpenHouse(asRecord(json).event)) ?? [])
    for (const { reservationId, endsAt } of day.slots)
      if (day.isPublished && reservationId !== null) held.set(`visit at open house ${day.id}`, endsAt)

  const listing = stored(world)
  const { offer } = (await ask(world, person, `GET /api/mobile/v1/offers/${world.listingId}`)).answer
  const { isClosed, rawStatus } = getOfferLifecycleState(offer)
  const page = !offer || isClosed ? 'closed' : rawStatus
  const { offerIds } = (await ask(world, person, 'GET /api/favorites')).answer as { offerIds: number[] }
  const isLiked = offerIds.includes(world.listingId) && !hasBlocked(world, person.id, world.people.owner.id)
  const isOwn = listing?.userId === person.id
  if (!listing || isOwn || isLiked || [discussed, homes].some(ids => ids.has(listing.id)))
    held.set(`market status ${page}`, Infinity)
  return { talks, held, homes, page }
}
