import { useCallback, useId, useMemo } from 'react'
import { Platform } from 'react-native'

/** Web only. Recycled rows aren't in reading order in the DOM, so `aria-owns` gives screen readers the right order. */
export function useReadingOrder<Message>(messages: readonly Message[], keyOf: (message: Message) => string) {
  const listId = useId()
  const idOf = useCallback((message: Message) => listId + keyOf(message), [listId, keyOf])
  const listProps = useMemo(
    () => Platform.OS === 'web' && { 'aria-owns': messages.map(idOf).join(' ') },
    [messages, idOf],
  )
  return { idOf, listProps }
}
