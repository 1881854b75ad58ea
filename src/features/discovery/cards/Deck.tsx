/*
 * Shows the first two cards of the session's list and turns presses on the three buttons into
 * swipes. A button starts the same flight as a drag, and only when it ends does the session drop
 * the card, which renders the next pair. The positions are kept here by card id, so a card holds
 * on to its own while it moves from below to the top. Without cards, an empty state tells a failed
 * request from a finished list.
 */
import Heart from 'lucide-react-native/icons/heart'
import Layers from 'lucide-react-native/icons/layers'
import WifiOff from 'lucide-react-native/icons/wifi-off'
import X from 'lucide-react-native/icons/x'
import Zap from 'lucide-react-native/icons/zap'
import { useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import Animated, { FadeIn } from 'react-native-reanimated'
import { useStore } from 'zustand'

import { useI18n } from '@/core/i18n'
import { EmptyState, IconButton } from '@/ui'

import { type DiscoveryCard } from '../deck/discoveryCard'
import { type DiscoverySession } from '../deck/discoverySession'
import { type SwipeDirection } from '../deck/taste'
import { GOLD, GREEN } from './colors'
import { SwipeCard } from './SwipeCard'
import { cardSizeIn, createPlaces, flyOff } from './swipeMotion'

type DeckProps = {
  session: DiscoverySession
  /** The request for the cards got no response. */
  isUnreachable: boolean
  onOpen: (card: DiscoveryCard) => void
}

/** The top card with the next one under it, and the buttons that swipe it. */
export function Deck({ session, isUnreachable, onOpen }: DeckProps) {
  const { t } = useI18n()
  const window = useWindowDimensions()
  const size = cardSizeIn(window)
  // Passed uncalled, so React runs it once and keeps the function it returns. Calling
  // `createPlaces()` in each render would lose the positions of cards in motion.
  const [placeOf] = useState(createPlaces)
  // The selector returns the stored array itself; building a new pair inside it would look like a
  // change each time. Either card may be undefined.
  const [topCard, nextCard] = useStore(session, state => state.discoveryCards)

  // `isUnreachable` matters only here: cards that are already loaded stay usable without a
  // connection.
  if (!topCard) {
    return (
      // The delay keeps this from flashing up before a list that loads quickly.
      <Animated.View entering={FadeIn.delay(500)} style={[styles.room, styles.end]}>
        {isUnreachable ? (
          <EmptyState icon={WifiOff} title={t('common.networkError')} text={t('discovery.waitingForConnection')} />
        ) : (
          <EmptyState icon={Layers} title={t('discovery.doneTitle')} text={t('discovery.doneText')} />
        )}
      </Animated.View>
    )
  }

  // Pressing twice is harmless, because `flyOff` ignores a card that is already leaving. The card
  // stays in the list until its flight has finished.
  const forceSwipe = (direction: SwipeDirection) =>
    flyOff(placeOf(topCard.id), direction, window, () => session.onSwipeComplete(topCard, direction))
  const shared = { session, size, onOpen }
  // The next card comes first so that the top one is drawn over it. Keys by id let React keep its
  // component when it moves up: it merely loses `placeAbove`, and its photo and layout stay
  // mounted.
  return (
    <>
      <View style={styles.room}>
        <View style={[styles.cards, size]}>
          {nextCard && (
            <SwipeCard
              key={nextCard.id}
              card={nextCard}
              place={placeOf(nextCard.id)}
              placeAbove={placeOf(topCard.id)}
              {...shared}
            />
          )}
          <SwipeCard key={topCard.id} card={topCard} place={placeOf(topCard.id)} {...shared} />
        </View>
      </View>
      <View style={styles.buttons}>
        <IconButton
          kind="glass"
          size={60}
          icon={X}
          color="textMuted"
          label={t('discovery.skip')}
          onPress={() => forceSwipe('left')}
        />
        <IconButton
          kind="glass"
          size={72}
          icon={Zap}
          color={GOLD}
          isFilled
          label={t('discovery.fastTrack')}
          onPress={() => forceSwipe('up')}
        />
        <IconButton
          kind="glass"
          size={60}
          icon={Heart}
          color={GREEN}
          isFilled
          label={t('discovery.like')}
          onPress={() => forceSwipe('right')}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  room: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // Leaves room for the question about the last card.
  end: { paddingBottom: 240 },
  // A low window has less room than a card would take.
  cards: { maxHeight: '100%' },
  buttons: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 26, paddingVertical: 12 },
})
