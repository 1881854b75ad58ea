import { Easing, makeMutable, type SharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { spring } from '@/ui'

import { type SwipeDirection } from '../deck/taste'

export type Size = { width: number; height: number }

export function cardSizeIn({ width, height }: Size): Size {
  return width >= 768
    ? { width: Math.min(0.75 * width, 540), height: Math.min(0.75 * height, 780) }
    : { width: 0.94 * width, height: 0.72 * height }
}

/** How far a card has to be dragged for a swipe. */
export const swipeThresholds = (card: Size) => ({ across: 0.35 * card.width, up: 0.25 * card.height })

export type SwipeThresholds = ReturnType<typeof swipeThresholds>

/** The swipe that releasing the card here means; null if the card returns. */
export function findSwipe(x: number, y: number, { across, up }: SwipeThresholds): SwipeDirection | null {
  'worklet'
  if (y < -up && Math.abs(x) < across) return 'up'
  if (x > across) return 'right'
  return x < -across ? 'left' : null
}

/**
 * Position of a card. Each card keeps its own, because a shared one would have to be reset in the very frame in which
 * the next card takes over.
 */
export type CardPlace = { x: SharedValue<number>; y: SharedValue<number>; isGone: SharedValue<boolean> }

const makePlace = (): CardPlace => ({ x: makeMutable(0), y: makeMutable(0), isGone: makeMutable(false) })

export function createPlaces() {
  const places = new Map<string, CardPlace>()
  return (cardId: string): CardPlace => {
    const place = places.get(cardId) ?? makePlace()
    places.set(cardId, place)
    return place
  }
}

const flight = { duration: 350, easing: Easing.inOut(Easing.quad) }
const home = spring(6)

/** Animates a card off the screen, once. `onGone` is called at the end. */
export function flyOff(
  { x, y, isGone }: CardPlace,
  direction: SwipeDirection,
  { width, height }: Size,
  onGone: (direction: SwipeDirection) => void,
) {
  'worklet'
  if (isGone.get()) return
  isGone.set(true)
  const tell = (hasFinished?: boolean) => {
    'worklet'
    if (hasFinished) scheduleOnRN(onGone, direction)
  }
  if (direction === 'up') y.set(withTiming(-1.5 * height, flight, tell))
  else x.set(withTiming((direction === 'right' ? 1.5 : -1.5) * width, flight, tell))
}

export function resetCardPosition({ x, y }: CardPlace) {
  'worklet'
  x.set(withSpring(0, home))
  y.set(withSpring(0, home))
}
