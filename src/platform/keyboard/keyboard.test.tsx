/*
 * Renders the native `useKeyboard` inside fixed safe area insets and sends it the system's
 * keyboard events.
 */
import { act, renderHook } from '@testing-library/react-native'
import { type PropsWithChildren } from 'react'
import { DeviceEventEmitter, Platform } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { type UseKeyboard } from './types'

const insets = { top: 24, right: 0, bottom: 48, left: 0 }
const Screen = ({ children }: PropsWithChildren) => (
  <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>
)

test("adds the height of Android's navigation bar to that of the keyboard", () => {
  // Has to come before the module is loaded, which picks its event names from the platform at that
  // moment.
  jest.replaceProperty(Platform, 'OS', 'android')
  const { useKeyboard } = jest.requireActual<{ useKeyboard: UseKeyboard }>('./index')
  const { result } = renderHook(() => useKeyboard(), { wrapper: Screen })
  act(() => void DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { height: 300 } }))
  // 300 of the keyboard plus the bottom inset of 48.
  expect(result.current).toEqual({ isShown: true, height: 348 })
  act(() => void DeviceEventEmitter.emit('keyboardDidHide', {}))
  // A hidden keyboard stays at 0: the inset is added only to a height above zero.
  expect(result.current).toEqual({ isShown: false, height: 0 })
})
