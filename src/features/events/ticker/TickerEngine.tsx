import { useDeferredValue, useEffect, useEffectEvent, useMemo, useState } from 'react'

import { useAuthStore } from '@/core/session'
import { useAuctionTicker, useLiveAuctions } from '@/data/auctions'
import { useCatalogue, useMarket } from '@/data/catalogue'
import { useOpenHouseReservations, useOpenHouseTicker } from '@/data/openHouses'

import { createNewsDetector } from './newsDetector'
import { useTabBarTickerStore } from './tickerStore'

const READING_MS = 30_000
const polling = { during: 'mounted', refetchInterval: READING_MS } as const

/** Detects news for the ticker. Renders nothing. */
export function TickerEngine() {
  const [readNews] = useState(createNewsDetector)
  const catalogue = useDeferredValue(useCatalogue(polling).data)
  const market = useMarket(catalogue).all
  const listings = catalogue && market
  const openHouses = useOpenHouseTicker(polling).data
  const auctionTicker = useAuctionTicker(polling).data
  const liveAuctions = useLiveAuctions(polling).data
  const reservations = useOpenHouseReservations({ during: 'mounted' }).data
  const isGuest = useAuthStore(({ user }) => user === null)
  const reservedIds = useMemo(
    () => (reservations || isGuest ? new Set(reservations?.map(({ event }) => event.id)) : null),
    [reservations, isGuest],
  )

  const read = useEffectEvent(() => {
    const { enqueue } = useTabBarTickerStore.getState()
    enqueue(readNews({ listings, openHouses, auctionTicker, liveAuctions, reservedIds }))
  })
  useEffect(() => {
    read()
    // Unchanged responses don't re-run the effect, but an open house may have become urgent.
    const timer = setInterval(read, READING_MS)
    return () => clearInterval(timer)
  }, [listings, openHouses, auctionTicker, liveAuctions, reservedIds])

  const openHouseCount = openHouses?.length ?? 0
  const auctionCount = Math.max(auctionTicker?.length ?? 0, liveAuctions?.length ?? 0)
  const hasAnswers = Boolean(openHouses && (auctionTicker ?? liveAuctions))
  useEffect(() => {
    if (hasAnswers) useTabBarTickerStore.setState({ counts: { openHouses: openHouseCount, auctions: auctionCount } })
  }, [hasAnswers, openHouseCount, auctionCount])

  return null
}
