export * from './auction'
export * from './auctionTime'
export * from './openHouse'
