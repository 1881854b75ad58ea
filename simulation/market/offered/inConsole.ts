import { ask, type Person, type World } from '../world'
import { type Offered } from './scene'

const PATH = '/api/mobile/v1/admin/offers'

/** Actions of a moderator, which depend on the queue that has the listing. */
export async function inConsole(world: World, person: Person): Promise<Offered[]> {
  for (const seenStatus of ['PENDING', 'ACTIVE', 'ARCHIVED'] as const) {
    const { answer } = await ask(world, person, `GET ${PATH}?status=${seenStatus}`)
    const listings = answer.offers as { id: number; updatedAt: string }[]
    const seen = listings.find(({ id }) => id === world.listingId)
    if (!seen) continue
    const decide = (newStatus: string, isRare = true): Offered => ({
      name: `decides ${newStatus} in the queue ${seenStatus}`,
      isRare,
      take: async () => {
        const body = { offerId: seen.id, newStatus, seenStatus, updatedAt: seen.updatedAt }
        const first = await ask(world, person, `POST ${PATH}`, body)
        const isSold = first.answer.error_code === 'SOLD'
        return isSold ? ask(world, person, `POST ${PATH}`, { ...body, saleFellThrough: true }) : first
      },
    })
    const remove = () => ask(world, person, `DELETE ${PATH}`, { offerId: seen.id, seenStatus })
    return {
      PENDING: [decide('ACTIVE', false), decide('REJECTED')],
      ACTIVE: [decide('ARCHIVED')],
      ARCHIVED: [decide('ACTIVE', false), { name: 'removes the home', isRare: true, take: remove }],
    }[seenStatus]
  }
  return []
}
