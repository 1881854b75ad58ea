import { type Ref, useCallback, useImperativeHandle, useRef } from 'react'
import { FlatList, type ListRenderItem, StyleSheet, useWindowDimensions, type ViewStyle } from 'react-native'

import { useI18n } from '@/core/i18n'
import { isFavoriteId } from '@/data/favourites'
import { useMoneyContext } from '@/data/money'
import { readId } from '@/domain/listing'
import { isOfferLegallyVerified } from '@/domain/verification'
import { type MapOffer } from '@/features/radar'

import { type FavoritesScope } from '../scopes'
import { type LegalVerifiedById } from '../useLegalChecks'
import { CARD_GAP, OfferCard } from './OfferCard'
import { formatOfferPublishDate } from './publishDate'
import { usePages } from './usePages'

export type CardListHandle = { scrollToIndex: (index: number) => void }

type OfferCardListProps = {
  ref: Ref<CardListHandle>
  offers: readonly MapOffer[]
  scope: FavoritesScope | null
  favoriteIds: readonly number[]
  legalVerifiedById: LegalVerifiedById
  onToggleFavorite: (offerId: number) => void
  onOpen: (index: number) => void
  /** The user has moved the row, and it has come to rest on this card. */
  onRest: (index: number) => void
  /** Kept free below the cards. */
  bottomInset: number
}

const EDGE = 20

/** The cards in a row, one page each. */
export function OfferCardList(props: OfferCardListProps) {
  const { ref, offers, scope, favoriteIds, legalVerifiedById, onToggleFavorite, onOpen, onRest, bottomInset } = props
  const { locale } = useI18n()
  const { formatOffer } = useMoneyContext()
  const width = useWindowDimensions().width * 0.85
  const page = width + CARD_GAP
  const list = useRef<FlatList<MapOffer>>(null)
  const { goToPage, scrollProps } = usePages(list, page, onRest)

  useImperativeHandle(ref, () => ({ scrollToIndex: goToPage }))

  const renderOfferCard = useCallback<ListRenderItem<MapOffer>>(
    ({ item, index }) => (
      <OfferCard
        offer={item}
        index={index}
        price={formatOffer(item.raw).primary}
        publishDate={formatOfferPublishDate(item.raw, locale)}
        scope={scope}
        isFavorite={isFavoriteId(item.id, favoriteIds)}
        isVerified={isOfferLegallyVerified(item.raw, legalVerifiedById.get(readId(item.id) ?? 0))}
        width={width}
        onOpen={onOpen}
        onToggleFavorite={onToggleFavorite}
      />
    ),
    [formatOffer, locale, scope, favoriteIds, legalVerifiedById, width, onOpen, onToggleFavorite],
  )

  return (
    <FlatList
      ref={list}
      horizontal
      data={offers}
      renderItem={renderOfferCard}
      keyExtractor={({ id }) => String(id)}
      getItemLayout={(_, index) => ({ length: page, offset: page * index, index })}
      {...scrollProps}
      snapToInterval={page}
      disableIntervalMomentum
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      initialNumToRender={3}
      windowSize={5}
      style={styles.list}
      contentContainerStyle={[styles.content, { paddingBottom: bottomInset }]}
    />
  )
}

const styles = StyleSheet.create({
  // A browser lets the cards rest at this distance from the edge.
  list: { flexGrow: 0, scrollPaddingLeft: EDGE } as ViewStyle,
  // The cards' shadows need room too.
  content: { paddingHorizontal: EDGE, paddingTop: 14 },
})
