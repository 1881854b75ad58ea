import { act, renderHook } from '@testing-library/react-native'
import * as fc from 'fast-check'

import { type Result } from '@/core/api'
import { useAuthStore } from '@/core/session'
import { fakeAppState } from '@/platform/appState/fake'
import { scaledRuns } from '@/testing/simulation'

import { createIdList } from './idList'

const networks = ['online', 'offline', 'responseLost', 'sessionExpired'] as const
const anyStep = fc.oneof(
  fc.record({ toggled: fc.constantFrom(1, 2, 3) }),
  fc.record({ user: fc.constantFrom(null, 5, 6) }),
  fc.record({ network: fc.constantFrom(...networks) }),
  fc.record({ waitMs: fc.constantFrom(2, 8, 20_000) }),
)

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))
const respond = () => new Promise(resolve => setTimeout(resolve, 5))

const subscribe = jest.spyOn(useAuthStore, 'subscribe')
let runs = 0
let tokens = 0

/** Service and device with one list for each user. */
function startWorld() {
  const key = `list ${(runs += 1)}`
  const stored: Record<number, Set<number>> = { 5: new Set(), 6: new Set() }
  const world = { stored, network: 'online' as (typeof networks)[number], openApp }

  async function request<Value>(handle: () => Value): Promise<Result<Value>> {
    await respond()
    const { network } = world
    if (network === 'offline') return { ok: false, kind: 'offline', status: 0 }
    if (network === 'sessionExpired') return { ok: false, kind: 'signedOut', status: 401, data: {} }
    const value = handle()
    await respond()
    return network === 'online' ? { ok: true, value } : { ok: false, kind: 'offline', status: 0 }
  }

  function openApp() {
    subscribe.mockClear()
    const list = createIdList({
      keyOf: () => key,
      pendingKey: `pending ${key}`,
      load: ({ userId }) => request(() => ({ ids: [...stored[userId]!] })),
      send: (id, isIn, { userId }) => request(() => stored[userId]![isIn ? 'add' : 'delete'](id)),
      isRefusal: () => false,
      savesAnswers: true,
    })
    const { unmount } = renderHook(() => list.useSync({ during: 'mounted' }))
    const [unsubscribe] = subscribe.mock.results.map(({ value }) => value as () => void)
    const close = () => {
      unmount()
      unsubscribe?.()
    }
    return { ...list, close }
  }
  return world
}

function signIn(id: number | null) {
  const isSame = useAuthStore.getState().user?.id === id
  const token = `token ${(tokens += 1)}`
  act(() =>
    useAuthStore.setState(isSame ? { token } : id ? { user: { id } as never, token } : { user: null, token: null }),
  )
}

beforeEach(() => void jest.useFakeTimers())

test('follows the changes of a guest in another browser tab, and moves the result to the account', async () => {
  signIn(null)
  const { openApp, stored } = startWorld()
  const [other, list] = [openApp(), openApp()]
  await wait(2)
  act(() => void other.put(1, true))
  await wait(2)
  fakeAppState.change('active')
  await wait(2)
  expect(list.has(1)).toBe(true)
  act(() => void other.put(2, true))
  act(() => void other.put(1, false))
  await wait(2)
  other.close()
  signIn(5)
  await wait(20_000)
  expect([list.has(1), list.has(2), stored[5]]).toEqual([false, true, new Set([2])])
  list.close()
})

test('each user ends up with the ids that they wanted, and those that they added as a guest', async () => {
  await fc.assert(
    fc.asyncProperty(fc.array(anyStep, { maxLength: 20, size: 'max' }), fc.boolean(), async (steps, isRestarted) => {
      signIn(null)
      const world = startWorld()
      let list = world.openApp()
      await wait(2)
      const wanted: Record<number, Set<number>> = { 5: new Set(), 6: new Set() }
      let user: number | null = null
      const addedAsGuest = new Set<number>()
      const changeUser = (next: number | null) => {
        user = next
        signIn(user)
        if (!user) return
        for (const id of addedAsGuest) wanted[user]!.add(id)
        addedAsGuest.clear()
      }

      for (const step of steps) {
        if ('waitMs' in step) await wait(step.waitMs)
        else if ('user' in step) changeUser(step.user)
        else if ('network' in step) {
          world.network = step.network
          changeUser(user)
        } else {
          const { toggled } = step
          const isIn = !list.has(toggled)
          const ids = user ? wanted[user]! : addedAsGuest
          ids[isIn ? 'add' : 'delete'](toggled)
          act(() => void list.put(toggled, isIn))
        }
      }

      if (isRestarted) {
        await wait(60_000)
        list.close()
        changeUser(null)
        list = world.openApp()
        await wait(2)
      }
      world.network = 'online'
      for (const next of [5, 6]) {
        changeUser(next)
        await wait(20_000)
        const shown = new Set([1, 2, 3].filter(list.has))
        expect([shown, world.stored[next]]).toEqual([wanted[next], wanted[next]])
      }
      list.close()
    }),
    { numRuns: scaledRuns(100) },
  )
}, 600_000)
