import { useRef } from 'react'
import { Platform, type ScrollView, TextInput } from 'react-native'

import { keepFieldInView } from '../keepFieldInView'

/** Space between the field and the keyboard. */
const ROOM = 12

/**
 * For scroll views that shrink for the keyboard: keeps the focused field visible. By itself, iOS only does so for
 * single-line fields.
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
