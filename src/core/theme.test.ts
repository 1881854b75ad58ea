import { act, renderHook } from '@testing-library/react-native'

import { colorSchemeStandIn } from '@/platform/colorScheme/standIn'
import type * as Storage from '@/platform/storage/standIn'

import type * as Theme from './theme'
import { useResolvedTheme, useThemeStore } from './theme'

const KEY = 'brontavi-theme-storage'

/** Loads the store as a fresh start of the app does. */
function startApp(saved?: string) {
  jest.resetModules()
  const { storageStandIn } = jest.requireActual<typeof Storage>('@/platform/storage/standIn')
  if (saved !== undefined) storageStandIn.values[KEY] = saved
  const { useThemeStore: store } = jest.requireActual<typeof Theme>('./theme')
  return { store, storageStandIn }
}

const settle = () => act(async () => {})

test('a chosen mode is the mode after a restart', async () => {
  const first = startApp()
  await settle()
  expect(first.store.getState().themeMode).toBe('auto')
  first.store.getState().setThemeMode('dark')

  const second = startApp(first.storageStandIn.values[KEY])
  await settle()
  expect(second.store.getState().themeMode).toBe('dark')
})

test.each(['no json', '{"themeMode":"sepia"}', 'null'])('a damaged entry (%s) counts as none', async saved => {
  const { store } = startApp(saved)
  await settle()
  expect(store.getState().themeMode).toBe('auto')
})

test('a choice made before the saved mode has been read wins', async () => {
  const { store } = startApp('{"themeMode":"dark"}')
  store.getState().setThemeMode('light')
  await settle()
  expect(store.getState().themeMode).toBe('light')
})

test('resolves the mode against the device', () => {
  const shown = renderHook(() => useResolvedTheme()).result
  const resolved = () => [useThemeStore.getState().getResolvedTheme(), shown.current]

  act(() => colorSchemeStandIn.change('dark'))
  expect(resolved()).toEqual(['dark', 'dark'])
  act(() => useThemeStore.getState().setThemeMode('light'))
  expect(resolved()).toEqual(['light', 'light'])
  act(() => useThemeStore.getState().setThemeMode('auto'))
  // A device without a scheme: drawn light, while code outside a screen is told dark.
  act(() => colorSchemeStandIn.change(null))
  expect(resolved()).toEqual(['dark', 'light'])
})
