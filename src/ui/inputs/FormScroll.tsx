import { type ReactNode, type Ref } from 'react'
import { Platform, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native'

import { useKeyboard } from '@/platform/keyboard'

import { keepFieldInView } from '../keepFieldInView'

/** A scrolling page to type into: it ends where the keyboard begins. */
export function FormScroll(props: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  return (
    <KeyboardRoom>
      <ScrollView keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets {...props} />
    </KeyboardRoom>
  )
}

/** For what scrolls and has `automaticallyAdjustKeyboardInsets`. */
export function KeyboardRoom({ children }: { children: ReactNode }) {
  const keyboard = useKeyboard()
  // iOS makes the room itself, and then scrolls to the field in use as the other systems do.
  const paddingBottom = Platform.OS === 'ios' ? 0 : keyboard.height
  return (
    <View style={[styles.room, { paddingBottom }]}>
      <View onLayout={keepFieldInView} style={styles.room}>
        {children}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({ room: { flex: 1 } })
