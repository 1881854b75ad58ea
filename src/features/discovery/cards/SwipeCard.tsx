/*
 * Makes a card draggable and moves it with its `place`. The pan gesture writes the finger's
 * distance into the shared values, and the animated style reads them, so no render is needed
 * during a drag. On release the card either flies off and then reports to the session, or springs
 * home. The card underneath has its gesture disabled and watches the place of the one above to
 * grow with it.
 */
import { memo, useMemo } from 'react'
import { StyleSheet, useWindowDimensions } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, { Extrapolation, interpolate, useAnimatedStyle } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { haptic } from '@/platform/haptics'

import { type DiscoveryCard } from '../deck/discoveryCard'
import { type DiscoverySession } from '../deck/discoverySession'
import { type SwipeDirection } from '../deck/taste'
import { CardFacts } from './CardFacts'
import { CardPhotos } from './CardPhotos'
import { type CardPlace, findSwipe, flyOff, resetCardPosition, type Size, swipeThresholds } from './swipeMotion'
import { SwipeSigns } from './SwipeSigns'

type SwipeCardProps = {
  card: DiscoveryCard
  session: DiscoverySession
  size: Size
  place: CardPlace
  /** Position of the card above; undefined for the top card. */
  placeAbove?: CardPlace
  onOpen: (card: DiscoveryCard) => void
}

export const SwipeCard = memo(function SwipeCard({ card, session, size, place, placeAbove, onOpen }: SwipeCardProps) {
  const window = useWindowDimensions()
  const thresholds = useMemo(() => swipeThresholds(size), [size])
  const isTop = placeAbove === undefined
  const complete = (direction: SwipeDirection) => session.onSwipeComplete(card, direction)

  // These callbacks run as worklets on the UI thread, so `haptic`, an ordinary function, has to be
  // scheduled on the React Native thread.
  const drag = Gesture.Pan()
    .enabled(isTop)
    .onBegin(() => {
      scheduleOnRN(haptic, 'light')
    })
    .onUpdate(({ translationX, translationY }) => {
      // A button may have sent the card off during the drag. Writing `x` or `y` now would cancel
      // the flight, and its callback would never report the swipe.
      if (place.isGone.get()) return
      place.x.set(translationX)
      // Down is no swipe, so the card resists: 100 down moves it by 15.
      place.y.set(translationY < 0 ? translationY : 0.15 * translationY)
    })
    .onEnd(({ translationX, translationY }, isLetGo) => {
      if (place.isGone.get()) return
      // `isLetGo` is false if the gesture was cancelled, and then the card returns however far it
      // was dragged.
      const direction = isLetGo ? findSwipe(translationX, translationY, thresholds) : null
      if (direction) return flyOff(place, direction, window, complete)
      scheduleOnRN(haptic, 'medium')
      resetCardPosition(place)
    })

  // With a window 400 wide, dragging the top card 100 sideways tilts it by 5 degrees and gives the
  // next one a `room` of 0.5, so a scale of 0.97. The flight goes beyond the window, hence the
  // limit of 1.
  const motion = useAnimatedStyle(() => {
    const [x, y] = [place.x.get(), place.y.get()]
    // The next card grows while the one above moves away.
    const room = placeAbove
      ? Math.max(Math.abs(placeAbove.x.get()) / (window.width / 2), -placeAbove.y.get() / (window.height / 2))
      : 1
    const degrees = interpolate(x, [-window.width / 2, window.width / 2], [-10, 10], Extrapolation.CLAMP)
    return {
      transform: [
        { translateX: x },
        { translateY: y },
        { rotate: `${degrees}deg` },
        { scale: 0.94 + 0.06 * Math.min(1, room) },
      ],
    }
  })

  return (
    <GestureDetector gesture={drag}>
      <Animated.View aria-hidden={!isTop} pointerEvents={isTop ? 'auto' : 'none'} style={[styles.card, motion]}>
        <CardPhotos card={card} session={session} isTop={isTop} place={place} />
        <CardFacts card={card} session={session} isTop={isTop} width={size.width} onOpen={onOpen} />
        {isTop && <SwipeSigns place={place} thresholds={thresholds} />}
      </Animated.View>
    </GestureDetector>
  )
})

const styles = StyleSheet.create({
  card: { ...StyleSheet.absoluteFill, borderRadius: 32, overflow: 'hidden', backgroundColor: '#131316' },
})
