import { useContext, useEffect, useMemo, useState } from 'react'
import { Keyboard as SystemKeyboard, Platform } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { type Keyboard, type UseKeyboard } from './types'

export type * from './types'

const hidden: Keyboard = { isShown: false, height: 0 }

// Only iOS tells beforehand, so that a sheet can rise together with the keyboard.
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
  // Android leaves out the system's own bar below the keyboard, and the app reaches to the lower edge of the screen.
  const barHeight = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  return useMemo(
    () =>
      keyboard.height && Platform.OS === 'android' ? { ...keyboard, height: keyboard.height + barHeight } : keyboard,
    [keyboard, barHeight],
  )
}
