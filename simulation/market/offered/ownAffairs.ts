import { listingStatusGroup } from '@/domain/listing'

import { PASSWORD } from '../../lib/service'
import { hasBlocked, join } from '../world'
import { amountOf, type Offered, type Scene } from './scene'

/** Actions of the owner in the list of own listings. */
export function amongOwn({ world, offer, value, ask }: Scene): Offered[] {
  const path = `/api/mobile/v1/offers/${world.listingId}`
  const change = (name: string, body: object) => ({ name, isRare: true, take: () => ask(`PATCH ${path}`, body) })
  const price = { priceAmount: amountOf(value), price: amountOf(value), priceCurrency: 'PLN' }
  const putBack = async () => {
    const first = await ask(`POST ${path}/activate`, {})
    return first.answer.error_code === 'SOLD' ? ask(`POST ${path}/activate`, { saleFellThrough: true }) : first
  }
  return [
    change('changes the price', price),
    ...(listingStatusGroup(offer.status) === 'ARCHIVED'
      ? [{ name: 'republishes the home', take: putBack }]
      : [
          change('withdraws the home', { status: 'ARCHIVED', newStatus: 'ARCHIVED' }),
          change('marks the home as sold', { newStatus: 'SOLD' }),
        ]),
  ]
}

/** Actions of a buyer who looks for a home: favorites and a radar that may match it. */
export async function onLookout({ world, value, offer, ask }: Scene): Promise<Offered[]> {
  const { offerIds } = (await ask('GET /api/favorites')).answer as { offerIds: number[] }
  const heart = (method: string) => () => ask(`${method} /api/offers/${world.listingId}/favorite`)
  const wanted = { transactionType: 'SELL', city: 'Toruń', maxPrice: amountOf(value), minMatchThreshold: 100 }
  const like = { name: 'adds the home to the favorites', take: heart('POST') }
  const unlike = { name: 'removes the home from the favorites', isRare: true, take: heart('DELETE') }
  return [
    ...(offerIds.includes(world.listingId) ? [unlike] : offer.id ? [like] : []),
    { name: `sets a radar up to ${wanted.maxPrice}`, take: () => ask('POST /api/radar/preferences', wanted) },
  ]
}

/** Blocks other users, or deletes the own account. */
export function toPeople({ world, person, ask }: Scene): Offered[] {
  const { owner, ewa, jan } = world.people
  const blocks = (person.role === 'owner' ? [ewa, jan] : [owner]).map(({ id, role }) => {
    const block = () => ask('POST /api/mobile/v1/blocks', { targetUserId: id })
    const unblock = () => ask(`DELETE /api/mobile/v1/blocks/${id}`)
    return hasBlocked(world, person.id, id)
      ? { name: `unblocks ${role}`, take: unblock }
      : { name: `blocks ${role}`, isRare: true, take: block }
  })
  const leave = async () => {
    const answer = await ask('DELETE /api/mobile/v1/user/me', { password: PASSWORD })
    world.people[person.role] = join(world.service, person.role)
    return answer
  }
  return [...blocks, { name: 'deletes the account', isRare: true, take: leave }]
}
