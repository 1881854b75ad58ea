import { type Ref, useCallback, useEffect, useImperativeHandle, useRef } from 'react'
import {
  FlatList,
  type ListRenderItem,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  useWindowDimensions,
  type ViewStyle,
} from 'react-native'

import { type MapListing } from '@/domain/listing'

import { LegacyCard } from './LegacyCard'

/** Browsers don't tell when a scroll has ended: without a move for so long, it has. */
const REST_MS = 150

type CarouselProps = {
  ref: Ref<{ show: (index: number) => void }>
  listings: readonly MapListing[]
  onOpen: (id: number) => void
  /** The row has come to rest on this card. */
  onRest: (listing: MapListing) => void
}

export function Carousel({ ref, listings, onOpen, onRest }: CarouselProps) {
  const { width } = useWindowDimensions()
  const pitch = 0.85 * width + 20
  const list = useRef<FlatList<MapListing>>(null)
  useImperativeHandle(ref, () => ({ show: index => list.current?.scrollToOffset({ offset: index * pitch }) }), [pitch])

  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const awaitRest = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const listing = listings[Math.round(nativeEvent.contentOffset.x / pitch)]
    clearTimeout(timer.current)
    timer.current = setTimeout(() => listing && onRest(listing), REST_MS)
  }

  const renderCard = useCallback<ListRenderItem<MapListing>>(
    ({ item }) => <LegacyCard listing={item} width={0.85 * width} onOpen={onOpen} />,
    [width, onOpen],
  )
  return (
    <FlatList
      ref={list}
      horizontal
      data={listings}
      renderItem={renderCard}
      keyExtractor={({ id }) => String(id)}
      getItemLayout={(_, index) => ({ length: pitch, offset: pitch * index, index })}
      onScroll={awaitRest}
      scrollEventThrottle={32}
      snapToInterval={pitch}
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      initialNumToRender={3}
      windowSize={5}
      style={styles.list}
      contentContainerStyle={{ paddingHorizontal: 0.075 * width - 10 }}
    />
  )
}

// Browsers know no interval.
const styles = StyleSheet.create({ list: { flexGrow: 0, ...({ scrollSnapType: 'x proximity' } as ViewStyle) } })
