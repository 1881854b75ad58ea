import { useLayoutEffect, useRef } from 'react'
import { Platform, type TextInput, type TextInputChangeEvent } from 'react-native'

type Field = HTMLInputElement & TextInput

/**
 * For a field that corrects what is typed. Browsers then put the caret at the end, and Android at the same share of the
 * length. What follows it isn't changed by a correction, so its distance from the end is the same afterwards.
 */
export function useCaret(text: string) {
  const typed = useRef<{ field: Field; caret?: number; fromEnd: number; corrected?: string }>(undefined)
  useLayoutEffect(() => {
    const { field, fromEnd = 0, corrected } = typed.current ?? {}
    // Where the value is kept elsewhere, the field may be drawn once more with the old one before.
    if (corrected !== text) return
    typed.current = undefined
    if (!field || fromEnd <= 0) return
    const caret = Math.max(0, text.length - fromEnd)
    if (Platform.OS === 'web') field.setSelectionRange(caret, caret)
    if (Platform.OS === 'android') field.setSelection(caret, caret)
  })
  return {
    /** Where the last change has left it. */
    place: () => typed.current?.caret,
    /** What the field will show in place of what was typed. */
    correct: (text: string) => {
      if (typed.current) typed.current.corrected = text
    },
    /** The field's `onChange`. */
    note: ({ target, nativeEvent }: TextInputChangeEvent) => {
      const field = target as unknown as Field
      // The types of the event don't know its selection.
      const { selection } = nativeEvent as { selection?: { end: number } }
      const caret = (Platform.OS === 'web' ? field.selectionEnd : selection?.end) ?? undefined
      const length = Platform.OS === 'web' ? field.value.length : nativeEvent.text.length
      typed.current = { field, caret, fromEnd: length - (caret ?? length) }
    },
  }
}
