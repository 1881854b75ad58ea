import * as fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { type Act, anyActs } from './editor/acts'
import { type Owner } from './editor/owner'
import { makeWorld, type World } from './editor/world'
import { advanceTime, installFakeTime } from './lib/fakeTime'

const NOTHING = 'has nothing to save'
const FULL = 'Oferta może mieć najwyżej 20 zdjęć.'

type Listing = Awaited<ReturnType<typeof expectTruth>>

/** Even while a save is running, no generated line reveals a hidden number, and owners who do are warned. */
async function expectHidden({ owners, look }: World) {
  const { facts, isNumberDescribed } = await look()
  expect(isNumberDescribed && !facts.get('isExactLocation')).toBe(false)
  expect(owners.every(owner => owner.isWarned())).toBe(true)
}

/** The listing has what its owners were told is saved, and no photo twice. */
async function expectTruth({ owners, promises, look }: World) {
  const { facts, photos, isDescribed } = await look()
  // When two devices save at once, one may describe what the other is just changing.
  expect(isDescribed || owners.length > 1).toBe(true)
  expect(photos).toEqual([...new Set(photos)])
  const faults = [...promises.told].flatMap(([name, told]) => {
    const found = facts.get(name) ?? photos.includes(name)
    return found === told ? [] : `The app confirmed ${name} as ${String(told)}, but the service has ${String(found)}.`
  })
  expect(faults).toEqual([])
  return { facts, photos }
}

/** With a single device, photos and texts are as they stood in the form. */
function expectForm(owner: Owner, { facts, photos }: Listing) {
  expect(photos).toEqual(owner.savedOrder().filter(name => photos.includes(name)))
  expect([facts.get('title'), facts.get('words')]).toEqual(owner.savedTexts())
}

async function simulate(devices: 1 | 2, first: number, acts: readonly Act[]) {
  const world = await makeWorld({ devices, photos: first })
  const { service, owners, promises } = world
  const story: string[] = []
  let before = first
  try {
    for (const act of acts) {
      const owner = owners[act.on]!
      const wasQuiet = promises.isQuiet()
      const others = act.act === 'save' && act.isBoth ? owners.filter(other => other !== owner) : []
      const [said] = await Promise.all([owner, ...others].map(each => each.take(act)))
      story.push(`${JSON.stringify(act)}${said ? `: ${String(said)}` : ''}`)
      await advanceTime(700)
      await expectHidden(world)
      if (!promises.isQuiet()) continue
      const listing = await expectTruth(world)
      const { photos } = listing
      if (act.act === 'reset' && said === '' && wasQuiet) expect(owner.saved()).toEqual(listing)
      if (devices === 1 && act.act === 'save') {
        if (said === '') expectForm(owner, listing)
        // A failed save loses no photos.
        else if (said !== 'begun')
          expect(photos.length).toBeGreaterThanOrEqual(Math.min(before, owner.savedOrder().length))
      }
      before = photos.length
    }
    for (const owner of owners) await owner.settle()
    // After any faults, another save succeeds.
    for (const owner of owners) {
      let said = await owner.saveAgain()
      story.push(`again: ${said}`)
      if (devices > 1 && said === NOTHING) continue
      if (devices > 1 && said === FULL) {
        // The two devices have added too many photos together.
        await owner.take({ on: 0, act: 'removeAll' })
        said = await owner.saveAgain()
      }
      expect(['', NOTHING]).toContain(said)
      const listing = await expectTruth(world)
      expect(owner.saved()).toEqual(listing)
      if (devices === 1 && said === '') expectForm(owner, listing)
    }
  } catch (error) {
    throw new Error(`${(error as Error).message}\n${story.join('\n')}`, { cause: error })
  } finally {
    await service.close()
  }
}

test.each([
  ['one device', 1],
  ['two devices', 2],
] as const)(
  'random edits on %s lose no confirmed change, and a save succeeds after any network faults',
  async (_, devices) => {
    installFakeTime()
    await fc.assert(
      fc.asyncProperty(fc.constantFrom(1, 3, 15), anyActs(devices), (first, acts) => simulate(devices, first, acts)),
      { numRuns: scaledRuns(25) },
    )
  },
  3_600_000,
)
