export type { Auction, AuctionBid, AuctionNews } from './auction'
export * from './auctionTime'
export * from './changes'
export {
  type BidOn,
  useAuction,
  useAuctionBids,
  useAuctionTicker,
  useHostAuctions,
  useLiveAuctions,
  useOfferAuction,
} from './queries'
export { serviceTime, toPhoneTime } from './serviceClock'
