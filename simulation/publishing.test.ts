import * as fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { anyNetworkFaults } from './lib/device'
import { advanceTime, installFakeTime, runToCompletion } from './lib/fakeTime'
import { anyHome } from './publishing/homes'
import { makeWorld } from './publishing/world'

const anyTab = fc.nat(1)
const anyEvent = fc.constantFrom('restart', 'comeBack', 'endSessions', 'signInAgain', 'letOtherIn', 'signOut')

const anySteps = fc.array(
  fc.record({
    does: fc.oneof(
      {
        weight: 2,
        arbitrary: fc.record({
          act: fc.constant('publish'),
          tab: anyTab,
          fates: anyNetworkFaults(12),
          meanwhile: fc.option(fc.record({ act: anyEvent, call: fc.integer({ min: 1, max: 9 }) })),
        }),
      },
      { weight: 1, arbitrary: fc.record({ act: fc.constant('describe'), tab: anyTab, home: anyHome }) },
      { weight: 2, arbitrary: fc.record({ act: anyEvent, tab: anyTab }) },
    ),
    /** Time until the next step, in ms. Null waits until this one is done. */
    waitMs: fc.constantFrom(null, null, 0, 700, 5000),
  }),
  { minLength: 1, maxLength: 10 },
)

type Steps = typeof anySteps extends fc.Arbitrary<infer T> ? T : never
type Publish = Partial<Extract<Steps[number]['does'], { fates: unknown }>>

const publish = ({ fates = [], meanwhile = null }: Publish = {}): Steps[number] => ({
  does: { act: 'publish', tab: 0, fates, meanwhile },
  waitMs: null,
})

/** Cases too rare to come up in each run. */
const hardWays: Steps[] = [
  // The listing is created, but the response is lost and the retry is refused.
  [publish({ fates: ['answered', 'answered', 'answerLost'], meanwhile: { act: 'endSessions', call: 3 } })],
  // The listing is created and withdrawn again, and both responses are lost.
  [
    publish({
      fates: ['answered', 'answered', 'gatewayAfter', 'gatewayAfter', 'answered', 'answered', 'gatewayAfter'],
    }),
    publish(),
  ],
  // A captive portal's log-in page is the response to the first photo.
  [publish({ fates: ['answered', 'answered', 'answered', 'portal'] })],
  // Another user signs in right after the press.
  [publish({ meanwhile: { act: 'letOtherIn', call: 1 } })],
]

test('a publication reported as successful creates one complete listing, and a failed one can be retried', async () => {
  // Navigation logs an error, as there are no pages here.
  jest.spyOn(console, 'error').mockImplementation(() => {})
  await fc.assert(
    fc.asyncProperty(anyHome, anySteps, async (first, steps) => {
      // Installing the clock anew drops timers of earlier runs.
      installFakeTime()
      const world = await makeWorld()
      const story: string[] = []
      await world.take({ act: 'describe', tab: 0, home: first })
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
