import * as fc from 'fast-check'

import { PUBLICATION_MS } from '@/domain/listing'
import { scaledRuns } from '@/testing/simulation'

import { installFakeTime } from './lib/fakeTime'
import {
  expectNotifiedOnce,
  expectOneBuyer,
  expectSameNegotiation,
  expectTrueResponse,
  lastNews,
} from './market/invariants'
import { offeredTo } from './market/offered'
import { look } from './market/views'
import { DAY, HOUR, makeWorld, MINUTE, publish, SIDES, stored, type World } from './market/world'

const anySteps = fc.array(
  fc.record({
    who: fc.constantFrom('owner', 'owner', 'owner', 'ewa', 'ewa', 'jan', 'jan', 'clock', 'clock', 'admin'),
    group: fc.nat(9),
    option: fc.nat(99),
    value: fc.nat(99),
  }),
  { minLength: 10, maxLength: 60, size: 'max' },
)

const lookAround = async (world: World) => ({
  owner: await look(world, world.people.owner),
  ewa: await look(world, world.people.ewa),
  jan: await look(world, world.people.jan),
})

test('random actions keep one buyer per home, the same deal for both sides, and one notification per loss', async () => {
  await fc.assert(
    fc.asyncProperty(anySteps, async steps => {
      installFakeTime()
      const world = await makeWorld()
      const story: string[] = []
      try {
        let before = await lookAround(world)
        for (const { who, group, option, value } of steps) {
          if (!stored(world)) {
            await publish(world)
            before = await lookAround(world)
          }
          const last = lastNews(world)
          // While only time passes, a user may get several notifications.
          let acted = Infinity
          const people = { ...world.people }
          if (who === 'clock') {
            const ms = value % 10 === 0 ? PUBLICATION_MS + DAY : [HOUR, 3 * HOUR, 10 * HOUR, 2 * DAY][value % 4]!
            jest.setSystemTime(Date.now() + ms)
            story.push(`${ms / HOUR} hours pass`)
          } else {
            // Avoids the rate limits.
            jest.setSystemTime(Date.now() + MINUTE)
            const offered = await offeredTo(world, people[who], value)
            const { length } = offered
            const chosen = length > 0 && offered[group % length]![option % offered[group % length]!.length]
            if (!chosen) continue
            story.push(`${who} ${chosen.name}`)
            acted = lastNews(world)
            expectTrueResponse(world, people[who], await chosen.take())
          }

          const after = await lookAround(world)
          for (const side of SIDES)
            if (side !== who) expectNotifiedOnce(world, people[side], before[side], after[side], { last, acted })
          expectOneBuyer(world, after)
          expectSameNegotiation(after)
          before = after
        }
      } catch (error) {
        throw new Error(`${(error as Error).message}\n${story.join('\n')}`, { cause: error })
      } finally {
        await world.service.close()
      }
    }),
    { numRuns: scaledRuns(12) },
  )
}, 600_000)
