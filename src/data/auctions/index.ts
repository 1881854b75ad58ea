export * from './mutations'
export {
  useAuction,
  useAuctionBids,
  useAuctionTicker,
  useHostAuctions,
  useLiveAuctions,
  useOfferAuction,
} from './queries'
export { serverTime, toPhoneTime } from './serverClock'
