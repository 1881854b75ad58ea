import { type RefObject, useCallback, useRef } from 'react'
import { type FlatList, type FlatListProps } from 'react-native'

import { snapTo } from './pageLength'

type ScrollProps<Item> = Pick<FlatListProps<Item>, 'snapToInterval' | 'onScrollBeginDrag' | 'onMomentumScrollEnd'>

/**
 * Scrolls a row page by page. `pageLength` comes from `pageOf`; `onRest` gets the page at which the user's own scroll
 * ends.
 */
export function usePagedScroll<Item>(
  list: RefObject<FlatList<Item> | null>,
  pageLength: number,
  onRest: (page: number) => void,
) {
  const isByHand = useRef(false)
  const scrollProps: ScrollProps<Item> = {
    snapToInterval: snapTo(pageLength),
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
      // This may interrupt a scroll that the user has begun.
      isByHand.current = false
      list.current?.scrollToIndex({ index, animated })
    },
    [list],
  )
  return { goToPage, scrollProps }
}
