import { Platform } from 'react-native'

/**
 * The `onLayout` of what scrolls and makes room for the keyboard. Phones then bring the field in use into view by
 * themselves; browsers do so only before the room is made.
 */
export function keepFieldInView() {
  if (Platform.OS !== 'web') return
  const field = document.activeElement
  // Together with the frame around it.
  if (field?.matches('input, textarea')) field.parentElement?.scrollIntoView({ block: 'nearest' })
}
