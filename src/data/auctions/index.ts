export * from './changes'
export {
  useAuction,
  useAuctionBids,
  useAuctionTicker,
  useHostAuctions,
  useLiveAuctions,
  useOfferAuction,
} from './queries'
export { serviceTime, toPhoneTime } from './serviceClock'
