import { NavigationContext } from '@react-navigation/native'
import { act, renderHook } from '@testing-library/react-native'
import { type ContextType, type PropsWithChildren } from 'react'

import { fakeAppState } from '@/platform/appState/fake'
import { fakeLocation } from '@/platform/location/fake'

import { beginInteraction, type IsCurrent, locateUser, runAfterInteractions, useHasPassed, useOnFocus } from '.'

beforeEach(() => jest.useFakeTimers())

/** A screen that gains and loses the focus on demand. */
function makeScreen() {
  let isFocused = true
  const listeners = new Set<() => void>()
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_event: string, listener: () => void) => {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  } as unknown as ContextType<typeof NavigationContext>
  return {
    focus: (value: boolean) =>
      act(() => {
        isFocused = value
        listeners.forEach(listener => listener())
      }),
    wrapper: ({ children }: PropsWithChildren) => <NavigationContext value={navigation}>{children}</NavigationContext>,
  }
}

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

test('useOnFocus runs at each focus and for each new key; earlier runs are no longer current', () => {
  const screen = makeScreen()
  const runs: { id: string; isCurrent: IsCurrent }[] = []
  const left: string[] = []
  const { rerender, unmount } = renderHook(
    ({ id }: { id: string }) =>
      useOnFocus(isCurrent => {
        runs.push({ id, isCurrent })
        return () => left.push(id)
      }, id),
    { initialProps: { id: 'a' }, wrapper: screen.wrapper },
  )
  const current = () => runs.map(run => (run.isCurrent() ? run.id : '-')).join('')

  rerender({ id: 'a' })
  expect(current()).toBe('a')
  rerender({ id: 'b' })
  expect(current()).toBe('-b')
  screen.focus(false)
  expect(current()).toBe('--')
  screen.focus(true)
  expect(current()).toBe('--b')
  unmount()
  expect(current()).toBe('---')
  expect(left).toEqual(['a', 'b', 'b'])
})

test('runAfterInteractions waits for running interactions, for a second at most', async () => {
  const done: string[] = []
  const end = beginInteraction()
  runAfterInteractions(() => done.push('first'))
  const cancel = runAfterInteractions(() => done.push('cancelled'))
  await wait(500)
  cancel()
  expect(done).toEqual([])
  end()
  await wait(1)
  expect(done).toEqual(['first'])

  beginInteraction()
  runAfterInteractions(() => done.push('second'))
  await wait(1000)
  expect(done).toEqual(['first', 'second'])
})

test('useHasPassed checks the time again when the app becomes active', () => {
  const moment = Date.now() + 60_000
  const { result } = renderHook(() => useHasPassed(moment))
  jest.setSystemTime(moment)
  expect(result.current).toBe(false)
  fakeAppState.change('active')
  expect(result.current).toBe(true)
})

test.each([
  ['undetermined', { mayAsk: true }, 1],
  ['denied', { mayAsk: true }, 0],
  ['denied', { isWanted: true }, 1],
] as const)(
  'with the location permission %s, locateUser(%j) asks for it %i times',
  async (permission, locating, times) => {
    Object.assign(fakeLocation, { permission, permissionAnswer: 'granted' })
    expect(await locateUser(locating)).toEqual(times ? fakeLocation.position : null)
    expect(fakeLocation.permissionRequests).toBe(times)
  },
)
