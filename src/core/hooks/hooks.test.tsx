import { NavigationContext } from '@react-navigation/native'
import { act, renderHook } from '@testing-library/react-native'
import { type ContextType, type PropsWithChildren } from 'react'

import { appStateStandIn } from '@/platform/appState/standIn'

import { beginInteraction, type IsCurrent, runAfterInteractions, useOnFocus, usePolling } from '.'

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

test('runs at every focus and for every new key, and outdates the run before it', () => {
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

describe('usePolling', () => {
  /** Polls with answers that the test gives. */
  function poll(options: Partial<Parameters<typeof usePolling>[1]> = {}) {
    const screen = makeScreen()
    const runs: { answer: () => void; isCurrent: IsCurrent }[] = []
    const hook = renderHook(
      () =>
        usePolling(isCurrent => new Promise<void>(answer => runs.push({ answer, isCurrent })), {
          everyMs: 1000,
          ...options,
        }),
      { wrapper: screen.wrapper },
    )
    return { screen, runs, pollNow: hook.result.current, unmount: hook.unmount }
  }

  test('asks one question at a time, and goes on after one that is never answered', async () => {
    const { runs, unmount } = poll()
    await wait(3000)
    expect(runs).toHaveLength(1)
    runs[0]!.answer()
    await wait(1000)
    expect(runs).toHaveLength(2)
    await wait(15_000)
    expect(runs.map(run => run.isCurrent())).toEqual([false, false, true])
    unmount()
    await wait(60_000)
    expect(runs.map(run => run.isCurrent())).toEqual([false, false, false])
  })

  test('a run on demand outdates the one under way', () => {
    const { runs, pollNow } = poll()
    act(pollNow)
    expect(runs.map(run => run.isCurrent())).toEqual([false, true])
  })

  test('rests without the focus, or in the background, as asked', async () => {
    const focused = poll({ during: 'focused' })
    const active = poll({ during: 'active', atOnce: false })
    expect([focused.runs.length, active.runs.length]).toEqual([1, 0])

    focused.screen.focus(false)
    active.screen.focus(false)
    await wait(1000)
    expect([focused.runs.length, active.runs.length]).toEqual([1, 1])

    active.runs[0]!.answer()
    act(() => appStateStandIn.change('background'))
    focused.screen.focus(true)
    await wait(5000)
    expect([focused.runs.length, active.runs.length]).toEqual([2, 1])

    act(() => appStateStandIn.change('active'))
    await wait(1000)
    expect(active.runs).toHaveLength(2)
  })
})

test('work waits for running interactions, but not for ever', async () => {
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
