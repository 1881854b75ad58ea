import { lazyWithoutFallback } from '@/ui'

export { LiveEvents } from './live/LiveEvents'
export { useOpenHouseLiveStore } from './openHouseLive'

/** For the page of a listing. */
export const AuctionOfferBanner = lazyWithoutFallback(
  async () => (await import('./auctions/AuctionOfferBanner')).AuctionOfferBanner,
)
export const OpenHouseOfferBanner = lazyWithoutFallback(
  async () => (await import('./openHouses/OpenHouseOfferBanner')).OpenHouseOfferBanner,
)

/** For the tab bar. */
export const LiveTicker = lazyWithoutFallback(async () => (await import('./ticker/LiveTicker')).LiveTicker)
