import { useEffect, useState } from 'react'
import { useStore } from 'zustand'

import { useViewerQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { useBlockedIds } from '@/data/blocks'
import { prefetchPhotos } from '@/ui'

import { type DiscoverySession } from './discoverySession'
import { fetchOffers } from './loadDeck'

const RETRY_MS = 5_000

/** Loads the cards and prefetches the next photos. */
export function useDeck(session: DiscoverySession) {
  const { data, dataUpdatedAt, error } = useViewerQuery({
    key: ['discovery'],
    load: fetchOffers,
    during: 'mounted',
    refetchInterval: (_, failure) => failure !== null && RETRY_MS,
    showsListings: true,
  })
  // Cards cached by an earlier visit have mostly been swiped.
  const [openedAt] = useState(Date.now)
  const cards = dataUpdatedAt >= openedAt ? data : undefined
  const userId = useAuthStore(state => state.user?.id)
  const blockedIds = useBlockedIds()
  useEffect(() => {
    const isOfOther = (ownerId: number) => ownerId !== userId && !blockedIds.has(ownerId)
    if (cards) session.showCards(cards.filter(({ ownerIds }) => ownerIds.every(isOfOther)))
  }, [session, cards, userId, blockedIds])

  const [topCard, nextCard, thirdCard] = useStore(session, state => state.discoveryCards)
  const activePhotoIndex = useStore(session, state => state.activePhotoIndex)
  useEffect(() => {
    const { images = [] } = topCard ?? {}
    const around = [0, 1, -1].map(step => images.at((activePhotoIndex + step) % images.length))
    const coming = [nextCard, thirdCard].map(card => card?.images[0])
    prefetchPhotos([...around, ...coming].filter(image => image !== undefined))
  }, [topCard, nextCard, thirdCard, activePhotoIndex])

  return { isUnreachable: error !== null }
}
