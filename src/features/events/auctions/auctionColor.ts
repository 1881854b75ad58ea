export const AUCTION_COLOR = '#8B5CF6'
