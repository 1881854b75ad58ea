import { useRef } from 'react'
import { Platform, type ScrollView, TextInput } from 'react-native'

import { keepFieldInView } from '../keepFieldInView'

/** Between the field and the keyboard. */
const ROOM = 12

/**
 * For a scrolling view that makes room for the keyboard. An iPhone brings only fields of a single line into view by
 * itself, and all others would be typed into blindly.
 */
export function useFieldInView() {
  const ref = useRef<ScrollView>(null)
  if (Platform.OS !== 'ios') return { onLayout: keepFieldInView }
  const scroll = () => {
    const field = TextInput.State.currentlyFocusedInput()
    const view = ref.current?.getNativeScrollRef()
    if (!field || !view?.contains(field)) return
    const hidden = field.getBoundingClientRect().bottom + ROOM - view.getBoundingClientRect().bottom
    if (hidden > 0) ref.current?.scrollTo({ y: view.scrollTop + hidden, animated: false })
  }
  // The field grows with its text.
  return { ref, onFocus: scroll, onLayout: scroll, onContentSizeChange: scroll }
}
