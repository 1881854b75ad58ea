import { createStore } from 'zustand/vanilla'

import { type TextKey } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { haptic } from '@/platform/haptics'

import { type DislikeReasonCode } from '../events/discoveryEvent'
import { sendDiscoveryEvent } from '../events/sendDiscoveryEvent'
import { type DiscoveryCard } from './discoveryCard'
import { type DiscoveryTasteProfile, learnTaste, NO_TASTE, type SwipeDirection, tasteMatch } from './taste'

type DiscoveryState = {
  /** The first card is on top. */
  discoveryCards: readonly DiscoveryCard[]
  /** Index of the top card's photo. */
  activePhotoIndex: number
  tasteProfile: DiscoveryTasteProfile
  /** The card skipped last, as long as the user may say why. */
  pendingDislikeCard: DiscoveryCard | null
  /** A new object for each message, because the same message may come twice. */
  toast: { message: TextKey } | null
}

export type DiscoverySession = ReturnType<typeof createDiscoverySession>

const eventTypes = {
  right: 'DISCOVERY_LIKE',
  left: 'DISCOVERY_DISLIKE',
  up: 'DISCOVERY_FAST_TRACK',
} as const

/** The state of the open screen. Only events sent to the service outlive it. */
export function createDiscoverySession() {
  const store = createStore<DiscoveryState>()(() => ({
    discoveryCards: [],
    activePhotoIndex: 0,
    tasteProfile: NO_TASTE,
    pendingDislikeCard: null,
    toast: null,
  }))
  const { getState, setState } = store
  const swipedIds = new Set<string>()

  return {
    ...store,

    /**
     * The two visible cards keep their places, because a press would otherwise hit another card. Swiped cards are left
     * out, because the list may be stale.
     */
    showCards(cards: readonly DiscoveryCard[]) {
      const { discoveryCards: before, activePhotoIndex } = getState()
      const seenIds = before.slice(0, 2).map(({ id }) => id)
      const placeOf = ({ id }: DiscoveryCard) => (seenIds.includes(id) ? seenIds.indexOf(id) : seenIds.length)
      const discoveryCards = cards
        .filter(({ id }) => !swipedIds.has(id))
        .sort((one, other) => placeOf(one) - placeOf(other))
      const hasSameTop = discoveryCards[0]?.id === seenIds[0]
      setState({ discoveryCards, activePhotoIndex: hasSameTop ? activePhotoIndex : 0 })
    },

    /** Call it once `card` has left the screen. */
    onSwipeComplete(card: DiscoveryCard, direction: SwipeDirection) {
      if (swipedIds.has(card.id)) return
      swipedIds.add(card.id)
      void sendDiscoveryEvent(eventTypes[direction], card, { photoIndex: getState().activePhotoIndex })
      setState(({ discoveryCards, tasteProfile }) => ({
        discoveryCards: discoveryCards.filter(({ id }) => id !== card.id),
        activePhotoIndex: 0,
        tasteProfile: learnTaste(tasteProfile, card, direction),
        pendingDislikeCard: direction === 'left' ? card : null,
      }))
      if (direction !== 'up') return haptic(direction === 'right' ? 'success' : 'warning')
      // A guest's fast track reaches no agent.
      const isGuest = currentSession() === null
      haptic(isGuest ? 'warning' : 'success')
      setState({ toast: { message: isGuest ? 'discovery.fastTrackedAsGuest' : 'discovery.fastTracked' } })
    },

    explainDislike(reasonCode: DislikeReasonCode) {
      const { pendingDislikeCard, activePhotoIndex } = getState()
      if (!pendingDislikeCard) return
      void sendDiscoveryEvent('DISCOVERY_DISLIKE_REASON', pendingDislikeCard, {
        photoIndex: activePhotoIndex,
        reasonCode,
      })
      setState({ pendingDislikeCard: null })
      haptic('light')
    },

    /** Call it when the listing's page opens. */
    recordOpened(card: DiscoveryCard) {
      const { activePhotoIndex, tasteProfile } = getState()
      const { score } = tasteMatch(card, tasteProfile)
      void sendDiscoveryEvent('DISCOVERY_OPEN', card, { photoIndex: activePhotoIndex, score })
    },

    /** Wraps around at both ends. */
    stepPhoto(step: 1 | -1) {
      const [topCard] = getState().discoveryCards
      const count = topCard?.images.length ?? 0
      if (count < 2) return
      haptic('light')
      setState(({ activePhotoIndex }) => ({ activePhotoIndex: (activePhotoIndex + step + count) % count }))
    },
  }
}
