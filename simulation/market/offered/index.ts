import { asRecord } from '@/core/read'

import { talksOf } from '../views'
import { ask, type Person, type World } from '../world'
import { atEvents } from './atEvents'
import { inConsole } from './inConsole'
import { inTalks, onPage } from './inTalks'
import { amongOwn, onLookout, toPeople } from './ownAffairs'
import { type Offered, type Scene } from './scene'

/** Returns the actions in groups. The test first picks a group, so that large groups don't crowd out small ones. */
export async function offeredTo(world: World, person: Person, value: number): Promise<Offered[][]> {
  const groups = person.role === 'admin' ? [await inConsole(world, person)] : await onMarket(world, person, value)
  return groups
    .map(group => group.filter(({ isRare }) => !isRare || value % 10 === 0))
    .filter(group => group.length > 0)
}

async function onMarket(world: World, person: Person, value: number): Promise<Offered[][]> {
  const { answer } = await ask(world, person, `GET /api/mobile/v1/offers/${world.listingId}`)
  const scene: Scene = {
    world,
    person,
    offer: asRecord(answer.offer),
    talks: await talksOf(world, person),
    value,
    ask: (call, body) => ask(world, person, call, body),
  }
  const home = person.role === 'owner' ? [amongOwn(scene)] : [onPage(scene), await onLookout(scene)]
  return [...home, inTalks(scene), await atEvents(scene), toPeople(scene)]
}
