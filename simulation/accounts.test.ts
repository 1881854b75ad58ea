import * as fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { type Act, makeActs } from './accounts/acts'
import { PEOPLE } from './accounts/people'
import { makeWorld } from './accounts/world'
import { anyNetworkFaults } from './lib/device'
import { advanceTime, installFakeTime, runToCompletion } from './lib/fakeTime'

// Hashing is slow on purpose, and people sign in all the time here.
jest.mock('../service/accounts/passwords', () => ({
  hashPassword: async (password: string) => password,
  hashPasswordNow: (password: string) => password,
  isPassword: async (password: string, hash: string) => password === hash,
}))
// There are no pages here, and each tab would load the navigation library anew.
jest.mock('@/core/navigation', () => ({ navigate: () => {} }))

const anyAct = fc.oneof(
  { weight: 8, arbitrary: fc.constantFrom<Act>('signIn', 'signOut') },
  { weight: 5, arbitrary: fc.constantFrom<Act>('deleteAccount', 'endSessionsElsewhere') },
  { weight: 4, arbitrary: fc.constantFrom<Act>('changeName', 'changePhone', 'changeEmail', 'addPasskey', 'endTheApp') },
  { weight: 3, arbitrary: fc.constantFrom<Act>('signInWrongly', 'signInByPasskey', 'register', 'resetPassword') },
)

/** Actions of three people who share two tabs of one browser. */
const steps = fc.array(
  fc.record({
    act: anyAct,
    tab: fc.nat(1),
    /** The person for actions that need no signed-in user. */
    who: fc.constantFrom(...PEOPLE),
    fates: fc.oneof(anyNetworkFaults(4), fc.constant(['late'] as const)),
    /** Time until the next action, in ms. Null waits until this one is done. */
    waitMs: fc.constantFrom(null, null, 0, 900, 5000),
  }),
  { minLength: 1, maxLength: 12 },
)

/** After any faults, each person can sign in by password, passkey or emailed code, change the account and delete it. */
const byPassword: Act[] = ['signOut', 'register', 'signIn', 'changeName', 'changeEmail', 'addPasskey']
const byPasskeyAndMail: Act[] = ['signOut', 'signInByPasskey', 'signOut', 'resetPassword', 'signIn', 'deleteAccount']

const DAY = 24 * 60 * 60_000

test('random account changes in two tabs mix up no users, lose no confirmed change and lock nobody out', async () => {
  installFakeTime()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  await fc.assert(
    fc.asyncProperty(steps, fc.constantFrom(...PEOPLE), async (way, who) => {
      const world = await makeWorld()
      const { begin, allDone } = makeActs(world)
      for (const tab of world.tabs) await runToCompletion(world.open(tab))
      // Most actions need a signed-in user.
      await runToCompletion(begin('signIn', 0, who))
      for (const { act, tab, who, fates, waitMs } of way) {
        const work = begin(act, tab, who, fates)
        if (waitMs === null) await runToCompletion(work)
        else await advanceTime(waitMs)
        world.look()
      }
      await runToCompletion(allDone())
      world.lookAtRest()

      // Lets the service's rate limits expire.
      jest.setSystemTime(Date.now() + DAY)
      for (const act of [...byPassword, ...byPasskeyAndMail]) await runToCompletion(begin(act, 0, who))
      world.demand(!world.people.accountOf(who), `the account of user ${who} still exists after its deletion`)
      world.demand(
        !world.tabs[0]!.device.kept.plain.user_data,
        `the browser still stores user ${who} after the account was deleted`,
      )
      world.lookAtRest()
      await world.service.close()
      expect(world.faults).toEqual([])
    }),
    { numRuns: scaledRuns(60) },
  )
}, 3_600_000)
