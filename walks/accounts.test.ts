import * as fc from 'fast-check'

import { runs } from '@/testing/walks'

import { type Act, makeActs } from './accounts/acts'
import { PEOPLE } from './accounts/people'
import { makeWorld } from './accounts/world'
import { anyFates } from './lib/device'
import { during, holdTime, pass } from './lib/time'

const acts: readonly Act[] = [
  ...(['signIn', 'signIn', 'signIn', 'signInWrongly', 'signInByPasskey', 'register', 'signOut', 'signOut'] as const),
  ...(['changeName', 'changePhone', 'changeEmail', 'addPasskey', 'resetPassword', 'deleteAccount'] as const),
  ...(['endTheApp', 'endSessionsElsewhere'] as const),
]

const steps = fc.array(
  fc.record({
    act: fc.constantFrom(...acts),
    window: fc.nat(1),
    /** For what a guest does. */
    who: fc.constantFrom(...PEOPLE),
    fates: fc.oneof(anyFates(4), anyFates(4), fc.constant(['late'] as const)),
    /** Before the next one begins; null: until it's done. */
    waitMs: fc.constantFrom(null, null, 0, 900, 5000),
  }),
  { minLength: 1, maxLength: 12 },
)

/** Whatever has happened, each of them gets in by password, passkey or mailbox, and can change and delete everything. */
const wayOut: readonly Act[] = [
  ...(['signOut', 'register', 'signIn', 'changeName', 'changeEmail', 'addPasskey'] as const),
  ...(['signOut', 'signInByPasskey', 'signOut', 'resetPassword', 'signIn', 'deleteAccount'] as const),
]

const DAY = 24 * 60 * 60_000

test('nobody acts as somebody else, what is told as done is done, and everybody gets in', async () => {
  holdTime()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  await fc.assert(
    fc.asyncProperty(steps, fc.constantFrom(...PEOPLE), async (way, who) => {
      const world = await makeWorld()
      const { begin, allDone } = makeActs(world)
      for (const window of world.windows) await during(world.open(window))
      for (const { act, window, who, fates, waitMs } of way) {
        const work = begin(act, window, who, fates)
        if (waitMs === null) await during(work)
        else await pass(waitMs)
        world.look()
      }
      await during(allDone())
      world.lookAtRest()

      // The service makes those wait who try too often.
      jest.setSystemTime(Date.now() + DAY)
      for (const act of wayOut) await during(begin(act, 0, who))
      world.demand(!world.people.accountOf(who), `${who} can't leave`)
      world.demand(!world.windows[0]!.device.kept.plain.user_data, `${who} leaves a name behind`)
      world.lookAtRest()
      await world.service.close()
      expect(world.faults).toEqual([])
    }),
    { numRuns: runs(12) },
  )
}, 3_600_000)
