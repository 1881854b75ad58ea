import * as fc from 'fast-check'

import { anyFates, type Fate } from '../lib/device'

/** What an owner does at one of the devices. Photos are named by their place in the form. */
export type Act = { on: 0 | 1 } & (
  | { act: 'pick'; count: number }
  | { act: 'remove'; at: number }
  | { act: 'move'; at: number; to: number }
  | { act: 'title' | 'price' | 'exact'; isNew: boolean }
  | { act: 'exchange' | 'removeAll' | 'pickPlan' | 'removePlan' | 'reset' | 'leave' | 'restart' }
  | { act: 'save'; fates: Fate[]; isWaited: boolean; /** The other device saves in the same moment. */ isBoth: boolean }
)

const place = fc.nat(2)

/** Half of all saves go well. Of the others any call may be the first to fail, also behind many photos. */
const mishap = fc.constantFrom<Fate>('lost', 'answerLost', 'gateway', 'gatewayAfter', 'late')
const fates = fc.option(
  fc
    .tuple(fc.constantFrom(0, 1, 2, 3, 4, 5, 17, 18, 19), mishap, anyFates(4))
    .map(([quiet, first, others]) => [...Array.from({ length: quiet }, (): Fate => 'answered'), first, ...others]),
  { nil: [], freq: 1 },
)

const kinds: fc.WeightedArbitrary<object>[] = [
  { weight: 3, arbitrary: fc.record({ act: fc.constant('pick'), count: fc.constantFrom(1, 1, 2, 7) }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constant('remove'), at: place }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constant('move'), at: place, to: place }) },
  // Also back to what it was: a save that failed may have changed it.
  { weight: 4, arbitrary: fc.record({ act: fc.constantFrom('title', 'price', 'exact'), isNew: fc.boolean() }) },
  { weight: 2, arbitrary: fc.record({ act: fc.constantFrom('exchange', 'removeAll') }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constantFrom('pickPlan', 'removePlan', 'leave', 'restart') }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constant('reset') }) },
  {
    weight: 12,
    arbitrary: fc.record({ act: fc.constant('save'), fates, isWaited: fc.boolean(), isBoth: fc.boolean() }),
  },
]

export const anyActs = (devices: 1 | 2): fc.Arbitrary<Act[]> => {
  const on = fc.constantFrom(...([0, 1] as const).slice(0, devices))
  const act = fc.tuple(on, fc.oneof(...kinds)).map(([on, what]) => ({ on, ...what }) as Act)
  return fc.array(act, { minLength: 3, maxLength: 14, size: 'max' })
}
