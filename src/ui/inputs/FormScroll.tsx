import { type ReactNode, type Ref, useState } from 'react'
import { Platform, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native'

import { useKeyboard } from '@/platform/keyboard'

import { keepFieldInView } from '../keepFieldInView'
import { useIsInteractive } from '../layers/Layer'

// Off in browsers, where scrolling by code would take the focus from the field, too.
export const dismissKeyboard = Platform.OS === 'web' ? 'none' : 'on-drag'

/** A scroll view for forms, which ends above the keyboard. */
export function FormScroll(props: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  return (
    <KeyboardAvoidingArea>
      <ScrollView
        scrollsToTop={false}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={dismissKeyboard}
        automaticallyAdjustKeyboardInsets={useMakesRoom()}
        {...props}
      />
    </KeyboardAvoidingArea>
  )
}

/** True while the page is in use: iOS would also scroll it for a field on another page, or in a sheet above. */
function useMakesRoom() {
  const isInUse = useIsInteractive()
  const { isShown } = useKeyboard()
  const [makesRoom, setMakesRoom] = useState(isInUse)
  // Doesn't change while the keyboard is open, because iOS would then keep the extra space for good.
  if (!isShown && makesRoom !== isInUse) setMakesRoom(isInUse)
  return makesRoom
}

/** Wraps a scroll view with `automaticallyAdjustKeyboardInsets`, which only works on iOS. */
export function KeyboardAvoidingArea({ children }: { children: ReactNode }) {
  const keyboard = useKeyboard()
  // On iOS, the scroll view makes the room itself.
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
