import { type ReactNode, type Ref, useState } from 'react'
import { Platform, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native'

import { useKeyboard } from '@/platform/keyboard'

import { keepFieldInView } from '../keepFieldInView'
import { useIsInteractive } from '../layers/Layer'

// In a browser it would also be a scroll made by code that takes the focus from the field.
export const dismissKeyboard = Platform.OS === 'web' ? 'none' : 'on-drag'

/** A scrolling page to type into: it ends where the keyboard begins. */
export function FormScroll(props: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  return (
    <KeyboardRoom>
      <ScrollView
        scrollsToTop={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={dismissKeyboard}
        automaticallyAdjustKeyboardInsets={useMakesRoom()}
        {...props}
      />
    </KeyboardRoom>
  )
}

/** An iPhone also scrolls a page for a field that lies on another one, or in a sheet above. */
function useMakesRoom() {
  const isInUse = useIsInteractive()
  const { isShown } = useKeyboard()
  const [makesRoom, setMakesRoom] = useState(isInUse)
  // While the keyboard is open it stays as it is, or the room would stay when that has gone.
  if (!isShown && makesRoom !== isInUse) setMakesRoom(isInUse)
  return makesRoom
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
