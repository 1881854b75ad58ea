import { type RefObject, useCallback, useRef } from 'react'
import { type FlatList, type FlatListProps } from 'react-native'

type ScrollProps<Item> = Pick<FlatListProps<Item>, 'onScrollBeginDrag' | 'onMomentumScrollEnd'>

/** Scrolls a row page by page, and tells where it comes to rest after the user has moved it. */
export function usePages<Item>(
  list: RefObject<FlatList<Item> | null>,
  pageLength: number,
  onRest: (page: number) => void,
) {
  const isByHand = useRef(false)
  const scrollProps: ScrollProps<Item> = {
    onScrollBeginDrag: () => {
      isByHand.current = true
    },
    onMomentumScrollEnd: ({ nativeEvent }) => {
      if (isByHand.current) onRest(Math.round(nativeEvent.contentOffset.x / pageLength))
      isByHand.current = false
    },
  }
  const goToPage = useCallback(
    (index: number, animated: boolean) => {
      // It may break off a scroll that the user has begun.
      isByHand.current = false
      list.current?.scrollToIndex({ index, animated })
    },
    [list],
  )
  return { goToPage, scrollProps }
}
