/*
 * Runs the real hook on the fake playback, whose list of started sounds records what was played
 * and stopped.
 */
import { act, renderHook } from '@testing-library/react-native'

import { fakeMedia, useAudioPlayer } from './fake'

const stops = () => fakeMedia.started.map(({ source, isStopped }) => [source, isStopped])

test('plays one sound at a time, and restarts a stopped one from the beginning', async () => {
  const { result, unmount } = renderHook(() => useAudioPlayer())
  const toggle = (uri: string) => act(() => result.current.toggle(uri))

  await toggle('a')
  await toggle('b')
  expect(result.current.playingUri).toBe('b')
  await toggle('b')
  expect(result.current.playingUri).toBeNull()
  await toggle('b')
  // Index 2 is the second run of b, which ends by itself here.
  act(() => fakeMedia.started[2]?.finish())
  expect(result.current.playingUri).toBeNull()
  await toggle('a')
  unmount()
  // Even the sound that ended by itself counts as stopped, because the next toggle stops whatever
  // is still held.
  expect(stops()).toEqual([
    ['a', true],
    ['b', true],
    ['b', true],
    ['a', true],
  ])
})

test('ignores a sound that was replaced while loading, even if it fails', async () => {
  const { result } = renderHook(() => useAudioPlayer())
  fakeMedia.isBroken = true
  await act(async () => {
    // Not awaited yet: a has already been started as broken, but its failure is handled only after
    // b has replaced it.
    const first = result.current.toggle('a')
    fakeMedia.isBroken = false
    await result.current.toggle('b')
    await first
  })
  expect(result.current.playingUri).toBe('b')

  fakeMedia.isBroken = true
  await act(() => expect(result.current.toggle('c')).rejects.toThrow())
  expect(result.current.playingUri).toBeNull()
})
