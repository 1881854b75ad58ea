import { useCallback, useId, useMemo } from 'react'
import { Platform } from 'react-native'

/**
 * For browsers, where a list reuses its rows wherever they stand in the document: with an id for each row, screen
 * readers hear of their order.
 */
export function useReadingOrder<Message>(messages: readonly Message[], keyOf: (message: Message) => string) {
  const listId = useId()
  const idOf = useCallback((message: Message) => listId + keyOf(message), [listId, keyOf])
  const listProps = useMemo(
    () => Platform.OS === 'web' && { 'aria-owns': messages.map(idOf).join(' ') },
    [messages, idOf],
  )
  return { idOf, listProps }
}
