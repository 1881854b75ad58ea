import { type RefObject, useRef } from 'react'
import { type FlatList, type FlatListProps } from 'react-native'

type ScrollProps<Item> = Pick<FlatListProps<Item>, 'onScrollBeginDrag' | 'onMomentumScrollEnd'>

/** Tells on which page a row comes to rest after the user has moved it. Scrolls that code has started stay silent. */
export function usePages<Item>(
  _list: RefObject<FlatList<Item> | null>,
  pageLength: number,
  onRest: (page: number) => void,
): ScrollProps<Item> {
  const isByHand = useRef(false)
  return {
    onScrollBeginDrag: () => {
      isByHand.current = true
    },
    onMomentumScrollEnd: ({ nativeEvent }) => {
      if (isByHand.current) onRest(Math.round(nativeEvent.contentOffset.x / pageLength))
      isByHand.current = false
    },
  }
}
