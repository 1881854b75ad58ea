import { useLayoutEffect, useRef } from 'react'
import { Platform, type TextInput, type TextInputChangeEvent } from 'react-native'

type Field = HTMLInputElement & TextInput

/**
 * Keeps the caret in place in a field that reformats its text. Browsers would move it to the end, Android to the same
 * fraction of the length. Reformatting doesn't change the text after the caret, so its distance from the end is
 * restored.
 */
export function useCaret(text: string) {
  const typed = useRef<{ field: Field; caret?: number; fromEnd: number; corrected?: string }>(undefined)
  useLayoutEffect(() => {
    const { field, fromEnd = 0, corrected } = typed.current ?? {}
    // If the parent updates its value late, the field first re-renders with the old one.
    if (corrected !== text) return
    typed.current = undefined
    if (!field || fromEnd <= 0) return
    const caret = Math.max(0, text.length - fromEnd)
    if (Platform.OS === 'web') field.setSelectionRange(caret, caret)
    if (Platform.OS === 'android') field.setSelection(caret, caret)
  })
  return {
    /** Caret position after the last change. */
    place: () => typed.current?.caret,
    /** Sets the text that the field will show instead of the typed one. */
    correct: (text: string) => {
      if (typed.current) typed.current.corrected = text
    },
    /** The field's `onChange`. */
    note: ({ target, nativeEvent }: TextInputChangeEvent) => {
      const field = target as unknown as Field
      // React Native's types lack `selection`.
      const { selection } = nativeEvent as { selection?: { end: number } }
      const caret = (Platform.OS === 'web' ? field.selectionEnd : selection?.end) ?? undefined
      const length = Platform.OS === 'web' ? field.value.length : nativeEvent.text.length
      typed.current = { field, caret, fromEnd: length - (caret ?? length) }
    },
  }
}
