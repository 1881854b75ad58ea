import { type RefObject, useRef } from 'react'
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
  return { goToPage: (index: number) => list.current?.scrollToIndex({ index }), scrollProps }
}
