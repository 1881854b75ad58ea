export { OfferDetailScreen } from './OfferDetailScreen'
