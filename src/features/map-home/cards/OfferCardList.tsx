import { useCallback, useEffect, useRef } from 'react'
import { FlatList, type ListRenderItem, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native'

import { type MapListing } from '@/domain/listing'
import { pageOf, usePagedScroll } from '@/ui'

import { useHomeListings, useSelectedIndex } from '../state/homeListings'
import { useHome, useHomeStore } from '../state/homeStore'
import { useLegalChecks } from '../state/useLegalChecks'
import { CARD_GAP, OfferCard } from './OfferCard'
import { useRowKeys } from './useRowKeys'

type OfferCardListProps = {
  onOpen: (listing: MapListing) => void
  /** Called when the user has scrolled the row to this card. */
  onRest: (listing: MapListing) => void
  /** Free space below the cards. */
  bottomInset: number
}

const EDGE = 20
const WIDEST = 420

/** One card per page. The row scrolls to the selected listing, also after the list has changed. */
export function OfferCardList({ onOpen, onRest, bottomInset }: OfferCardListProps) {
  const { visible } = useHomeListings()
  const selectedIndex = useSelectedIndex()
  const { select } = useHomeStore()
  const scope = useHome(state => state.scope)
  const legalChecks = useLegalChecks()
  const pageLength = pageOf(Math.min(useWindowDimensions().width * 0.85, WIDEST) + CARD_GAP)
  const width = pageLength - CARD_GAP

  const list = useRef<FlatList<MapListing>>(null)
  const shown = useRef({ page: selectedIndex, visible })
  const { goToPage, scrollProps } = usePagedScroll(list, pageLength, page => {
    const listing = visible[page]
    shown.current.page = page
    if (listing) onRest(listing)
  })

  useEffect(() => {
    const { page, visible: before } = shown.current
    // If the selected listing has gone, for example as a removed favorite, selects the next one in its place.
    if (selectedIndex < 0) return select(visible[Math.max(0, Math.min(page, visible.length - 1))]?.id ?? null)
    shown.current = { page: selectedIndex, visible }
    // Scrolls without an animation if only the list has changed.
    if (page !== selectedIndex) goToPage(selectedIndex, before === visible)
  }, [selectedIndex, visible, goToPage, select])

  const renderCard = useCallback<ListRenderItem<MapListing>>(
    ({ item, index }) => (
      <OfferCard
        listing={item}
        scope={scope}
        isVerified={item.isLegallyVerified || legalChecks.get(item.id)?.hasMark === true}
        width={width}
        isChosen={index === selectedIndex}
        onOpen={onOpen}
      />
    ),
    [scope, legalChecks, width, selectedIndex, onOpen],
  )
  const keys = useRowKeys(step => {
    const next = visible[selectedIndex + step]
    if (next) onRest(next)
  })

  return (
    <View {...keys}>
      <FlatList
        ref={list}
        horizontal
        scrollsToTop={false}
        data={visible}
        renderItem={renderCard}
        keyExtractor={({ id }) => String(id)}
        getItemLayout={(_, index) => ({ length: pageLength, offset: pageLength * index, index })}
        initialScrollIndex={Math.max(0, selectedIndex)}
        {...scrollProps}
        disableIntervalMomentum
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        initialNumToRender={3}
        windowSize={5}
        style={styles.list}
        contentContainerStyle={[styles.content, { paddingBottom: bottomInset }]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  // Browsers snap the cards to this distance from the edge.
  list: { flexGrow: 0, scrollPaddingLeft: EDGE } as ViewStyle,
  // Leaves room for the shadows of the cards.
  content: { paddingHorizontal: EDGE, paddingTop: 14 },
})
