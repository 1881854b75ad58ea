import { Platform } from 'react-native'

/**
 * `onLayout` of scroll views that shrink for the keyboard. Phones then scroll to the focused field by themselves;
 * browsers do so too early, before the view has shrunk.
 */
export function keepFieldInView() {
  if (Platform.OS !== 'web') return
  const field = document.activeElement
  // The parent element, because it draws the frame of the field.
  if (field?.matches('input, textarea')) field.parentElement?.scrollIntoView({ block: 'nearest' })
}
