import { type Ref, useCallback, useImperativeHandle, useRef } from 'react'
import { FlatList, type ListRenderItem, StyleSheet, useWindowDimensions } from 'react-native'

import { type MapListing } from '@/domain/listing'
import { pageOf, usePagedScroll } from '@/ui'

import { LegacyCard } from './LegacyCard'

const GAP = 20

type CarouselProps = {
  ref: Ref<{ show: (index: number) => void }>
  listings: readonly MapListing[]
  onOpen: (id: number) => void
  /** Called when the user has scrolled and this card has come to rest. */
  onRest: (listing: MapListing) => void
}

export function Carousel({ ref, listings, onOpen, onRest }: CarouselProps) {
  const { width } = useWindowDimensions()
  const pitch = pageOf(0.85 * width + GAP)
  const list = useRef<FlatList<MapListing>>(null)
  const { goToPage, scrollProps } = usePagedScroll(list, pitch, page => {
    const listing = listings[page]
    if (listing) onRest(listing)
  })
  useImperativeHandle(ref, () => ({ show: index => goToPage(index, true) }), [goToPage])

  const renderCard = useCallback<ListRenderItem<MapListing>>(
    ({ item }) => <LegacyCard listing={item} width={pitch - GAP} onOpen={onOpen} />,
    [pitch, onOpen],
  )
  return (
    <FlatList
      ref={list}
      horizontal
      scrollsToTop={false}
      data={listings}
      renderItem={renderCard}
      keyExtractor={({ id }) => String(id)}
      getItemLayout={(_, index) => ({ length: pitch, offset: pitch * index, index })}
      {...scrollProps}
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      initialNumToRender={3}
      windowSize={5}
      style={styles.list}
      contentContainerStyle={{ paddingHorizontal: 0.075 * width - 10 }}
    />
  )
}

const styles = StyleSheet.create({ list: { flexGrow: 0 } })
