import { type Ref } from 'react'
import { Platform, ScrollView, type ScrollViewProps, View } from 'react-native'

import { useKeyboard } from '@/platform/keyboard'

import { keepFieldInView } from '../keepFieldInView'

/** A scrolling page to type into: it ends where the keyboard begins. */
export function FormScroll(props: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const keyboard = useKeyboard()
  // iOS makes the room itself, and then scrolls to the field in use as the other systems do.
  const paddingBottom = Platform.OS === 'ios' ? 0 : keyboard.height
  return (
    <View style={{ flex: 1, paddingBottom }}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        onLayout={keepFieldInView}
        {...props}
      />
    </View>
  )
}
