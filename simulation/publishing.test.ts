import * as fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { anyNetworkFaults } from './lib/device'
import { runToCompletion, installFakeTime, advanceTime } from './lib/fakeTime'
import { anyHome } from './publishing/homes'
import { makeWorld } from './publishing/world'

const anyWindow = fc.nat(1)
const anyEvent = fc.constantFrom('restart', 'comeBack', 'endSessions', 'signInAgain', 'letOtherIn', 'signOut')

const anySteps = fc.array(
  fc.record({
    does: fc.oneof(
      {
        weight: 2,
        arbitrary: fc.record({
          act: fc.constant('publish'),
          window: anyWindow,
          fates: anyNetworkFaults(12),
          meanwhile: fc.option(fc.record({ act: anyEvent, call: fc.integer({ min: 1, max: 9 }) })),
        }),
      },
      { weight: 1, arbitrary: fc.record({ act: fc.constant('describe'), window: anyWindow, home: anyHome }) },
      { weight: 2, arbitrary: fc.record({ act: anyEvent, window: anyWindow }) },
    ),
    /** Before the next one begins; null: until it's done. */
    waitMs: fc.constantFrom(null, null, 0, 700, 5000),
  }),
  { minLength: 1, maxLength: 10 },
)

type Steps = typeof anySteps extends fc.Arbitrary<infer T> ? T : never
type Publish = Partial<Extract<Steps[number]['does'], { fates: unknown }>>

const publish = ({ fates = [], meanwhile = null }: Publish = {}): Steps[number] => ({
  does: { act: 'publish', window: 0, fates, meanwhile },
  waitMs: null,
})

/** Too rare to be met each time. */
const hardWays: Steps[] = [
  // The listing is made, nobody hears of it, and the repeat is refused.
  [publish({ fates: ['answered', 'answered', 'answerLost'], meanwhile: { act: 'endSessions', call: 3 } })],
  // It is made and withdrawn again, both without an answer.
  [
    publish({
      fates: ['answered', 'answered', 'gatewayAfter', 'gatewayAfter', 'answered', 'answered', 'gatewayAfter'],
    }),
    publish(),
  ],
  // A public network's log-in page answers to the first photo.
  [publish({ fates: ['answered', 'answered', 'answered', 'portal'] })],
  // Somebody else signs in right after the press.
  [publish({ meanwhile: { act: 'letOtherIn', call: 1 } })],
]

test('who is congratulated has one listing, whole and as described; others are told, and can try again', async () => {
  // No page is open that could be left.
  jest.spyOn(console, 'error').mockImplementation(() => {})
  await fc.assert(
    fc.asyncProperty(anyHome, anySteps, async (first, steps) => {
      // The timers of earlier apps go with their clock.
      installFakeTime()
      const world = await makeWorld()
      const story: string[] = []
      await world.take({ act: 'describe', window: 0, home: first })
      for (const { does, waitMs } of steps) {
        const work = world.take(does)
        const said = waitMs === null ? await runToCompletion(work) : await advanceTime(waitMs)
        story.push(`${fc.stringify({ ...does, waitMs })} ${said ?? ''}`)
      }
      await world.end()
      if (world.faults.length > 0) throw new Error([...world.faults, ...story].join('\n'))
    }),
    { numRuns: scaledRuns(15), examples: hardWays.map(way => [fc.sample(anyHome, 1)[0]!, way]) },
  )
}, 3_600_000)
