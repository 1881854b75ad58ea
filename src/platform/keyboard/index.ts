import { useContext, useEffect, useMemo, useState } from 'react'
import { Keyboard as SystemKeyboard, Platform } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { type Keyboard, type UseKeyboard } from './types'

export type * from './types'

const hidden: Keyboard = { isShown: false, height: 0 }

// Only iOS sends events before the keyboard moves, so that a sheet can rise together with it.
const [showEvent, hideEvent] =
  Platform.OS === 'ios'
    ? (['keyboardWillShow', 'keyboardWillHide'] as const)
    : (['keyboardDidShow', 'keyboardDidHide'] as const)

export const useKeyboard: UseKeyboard = () => {
  const [keyboard, setKeyboard] = useState(hidden)
  useEffect(() => {
    const subscriptions = [
      SystemKeyboard.addListener(showEvent, event =>
        setKeyboard({ isShown: true, height: event.endCoordinates?.height ?? 0 }),
      ),
      SystemKeyboard.addListener(hideEvent, () => setKeyboard(hidden)),
    ]
    return () => subscriptions.forEach(subscription => subscription.remove())
  }, [])
  // Android's height leaves out the navigation bar below the keyboard, but the app extends to the edge of the screen.
  const barHeight = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  return useMemo(
    () =>
      keyboard.height && Platform.OS === 'android' ? { ...keyboard, height: keyboard.height + barHeight } : keyboard,
    [keyboard, barHeight],
  )
}
