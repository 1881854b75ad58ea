import { useEffect } from 'react'
import { useStore } from 'zustand'

import { currentSession } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { useBlockedUsersStore } from '@/data/blocks'
import { useMoneyContext } from '@/data/money'
import { loadPhotosAhead } from '@/ui'

import { fetchOffers } from './loadDeck'
import { type Visit } from './visit'

const RETRY_MS = 5_000

/** Lays out the cards, again for another user or other prices, and has the photos ready that come next. */
export function useDeck(visit: Visit) {
  const token = useAuthStore(state => state.token)
  const { formatOffer } = useMoneyContext()
  useEffect(() => {
    let isLatest = true
    let retry: ReturnType<typeof setTimeout> | undefined
    const load = async () => {
      const cards = await fetchOffers(currentSession())
      if (!isLatest) return
      if (cards) return visit.showCards(cards)
      visit.setState({ isUnreachable: true })
      retry = setTimeout(() => void load(), RETRY_MS)
    }
    void load()
    return () => {
      isLatest = false
      clearTimeout(retry)
    }
  }, [visit, token, formatOffer])

  // Somebody may be blocked on the page of his listing, over the cards.
  const blockedIds = useBlockedUsersStore(state => state.blockedIds)
  useEffect(() => {
    const { discoveryCards } = visit.getState()
    const kept = discoveryCards.filter(({ ownerIds }) => !ownerIds.some(id => blockedIds.has(id)))
    if (kept.length < discoveryCards.length) visit.showCards(kept)
  }, [visit, blockedIds])

  const [topCard, nextCard, thirdCard] = useStore(visit, state => state.discoveryCards)
  const activePhotoIndex = useStore(visit, state => state.activePhotoIndex)
  useEffect(() => {
    const { images = [] } = topCard ?? {}
    const around = [0, 1, -1].map(step => images.at((activePhotoIndex + step) % images.length))
    const coming = [nextCard, thirdCard].map(card => card?.images[0])
    loadPhotosAhead([...around, ...coming].filter(image => image !== undefined))
  }, [topCard, nextCard, thirdCard, activePhotoIndex])
}
