/*
 * Checks that the theme store saves and restores the chosen mode, and that "auto" follows the
 * device. The tests of saving load a new copy of the store for each start, while the last test
 * uses the statically imported copy, which it shares with the hook.
 */
import { act, renderHook } from '@testing-library/react-native'

import { fakeColorScheme } from '@/platform/colorScheme/fake'
import type * as Storage from '@/platform/storage/fake'

import type * as Theme from './theme'
import { useResolvedTheme, useThemeStore } from './theme'

const KEY = 'brontavi-theme-storage'

/** Loads the store as a fresh start of the app does. */
function startApp(saved?: string) {
  // Without the reset, `requireActual` would return the store already loaded, and its load on
  // import wouldn't run again.
  jest.resetModules()
  const { fakeStorage } = jest.requireActual<typeof Storage>('@/platform/storage/fake')
  // Must come before the theme module is required, which starts loading the saved mode on import.
  if (saved !== undefined) fakeStorage.values[KEY] = saved
  const { useThemeStore: store } = jest.requireActual<typeof Theme>('./theme')
  return { store, fakeStorage }
}

const settle = () => act(async () => {})

test('keeps the chosen mode after a restart', async () => {
  const first = startApp()
  await settle()
  expect(first.store.getState().themeMode).toBe('auto')
  first.store.getState().setThemeMode('dark')

  const second = startApp(first.fakeStorage.values[KEY])
  await settle()
  expect(second.store.getState().themeMode).toBe('dark')
})

// The first text fails to parse and the last holds no record, so both read as an empty record;
// "sepia" parses but isn't one of the three modes.
test.each(['no json', '{"themeMode":"sepia"}', 'null'])(
  'falls back to "auto" if the saved mode is damaged: %s',
  async saved => {
    const { store } = startApp(saved)
    await settle()
    expect(store.getState().themeMode).toBe('auto')
  },
)

test("the saved mode doesn't overwrite one chosen while it was loading", async () => {
  const { store } = startApp('{"themeMode":"dark"}')
  // No `settle` before this: the load must still be pending when the mode is chosen.
  store.getState().setThemeMode('light')
  await settle()
  expect(store.getState().themeMode).toBe('light')
})

test('resolves "auto" to the colour scheme of the device', () => {
  const shown = renderHook(() => useResolvedTheme()).result
  const resolved = () => [useThemeStore.getState().getResolvedTheme(), shown.current]

  act(() => fakeColorScheme.change('dark'))
  expect(resolved()).toEqual(['dark', 'dark'])
  act(() => useThemeStore.getState().setThemeMode('light'))
  expect(resolved()).toEqual(['light', 'light'])
  act(() => useThemeStore.getState().setThemeMode('auto'))
  // On a device without a colour scheme, screens are light, while `getResolvedTheme` returns "dark".
  act(() => fakeColorScheme.change(null))
  expect(resolved()).toEqual(['dark', 'light'])
})
