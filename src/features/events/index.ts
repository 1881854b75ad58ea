import { quietPiece } from '@/ui'

export { LiveEvents } from './live/LiveEvents'
export { useOpenHouseLiveStore } from './openHouseLive'

/** For the page of a listing. */
export const AuctionOfferBanner = quietPiece(
  async () => (await import('./auctions/AuctionOfferBanner')).AuctionOfferBanner,
)
export const OpenHouseOfferBanner = quietPiece(
  async () => (await import('./openHouses/OpenHouseOfferBanner')).OpenHouseOfferBanner,
)

/** For the tab bar. */
export const LiveTicker = quietPiece(async () => (await import('./ticker/LiveTicker')).LiveTicker)
