import * as fc from 'fast-check'

import { anyNetworkFaults, type NetworkFault } from '../lib/device'

/** An action of the owner on one of the devices. Photos are named by their index in the form. */
export type Act = { on: 0 | 1 } & (
  | { act: 'pick'; count: number }
  | { act: 'remove'; at: number }
  | { act: 'move'; at: number; to: number }
  | { act: 'exchange' | 'removeAll' | 'pickPlan' | 'removePlan' | 'reset' | 'leave' | 'restart' }
  /** Switches between two values. Going back to the first is a change, too: a failed save may have stored the other. */
  | { act: 'title' | 'words' | 'price' | 'commission' | 'exact' }
  | {
      act: 'save'
      fates: NetworkFault[]
      isWaited: boolean
      /** The other device saves at the same moment. */
      isBoth: boolean
    }
)

const place = fc.nat(2)
const change: fc.Arbitrary<object> = fc.oneof(
  { weight: 3, arbitrary: fc.record({ act: fc.constant('pick'), count: fc.constantFrom(1, 1, 2, 7) }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constant('remove'), at: place }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constant('move'), at: place, to: place }) },
  { weight: 6, arbitrary: fc.record({ act: fc.constantFrom('title', 'words', 'price', 'commission') }) },
  { weight: 6, arbitrary: fc.record({ act: fc.constant('exact') }) },
  { weight: 3, arbitrary: fc.record({ act: fc.constantFrom('exchange', 'removeAll', 'pickPlan', 'removePlan') }) },
  { weight: 6, arbitrary: fc.record({ act: fc.constantFrom('reset', 'reset', 'reset', 'leave', 'restart') }) },
)

/** Half of all saves go well. In the others any request may be the first to fail, also one after many photos. */
const mishap = fc.constantFrom<NetworkFault>('lost', 'answerLost', 'answerLost', 'gateway', 'gatewayAfter', 'late')
const fates = fc.option(
  fc
    .tuple(fc.constantFrom(0, 1, 1, 1, 2, 2, 2, 3, 4, 17), mishap, anyNetworkFaults(4))
    .map(([quiet, first, others]) => [
      ...Array.from({ length: quiet }, (): NetworkFault => 'answered'),
      first,
      ...others,
    ]),
  { nil: [], freq: 2 },
)
const seldom = fc.nat(3).map(number => number === 3)
const save = fc.record({ act: fc.constant('save'), fates, isWaited: seldom.map(isSo => !isSo), isBoth: seldom })

/** Rounds of one to three changes, most of them followed by a save. */
export const anyActs = (devices: 1 | 2): fc.Arbitrary<Act[]> => {
  const on = fc.constantFrom(...([0, 1] as const).slice(0, devices))
  const round = fc
    .tuple(on, fc.array(change, { minLength: 1, maxLength: 3 }), fc.option(save, { nil: [], freq: 3 }))
    .map(([on, changes, save]) => [...changes, save].flat().map(what => ({ on, ...what }) as Act))
  return fc.array(round, { minLength: 2, maxLength: 6, size: 'max' }).map(rounds => rounds.flat())
}
