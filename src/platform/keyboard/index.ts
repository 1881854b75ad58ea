import { useEffect, useState } from 'react'
import { Keyboard as SystemKeyboard, Platform } from 'react-native'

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
  return keyboard
}
