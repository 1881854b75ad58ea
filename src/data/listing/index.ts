export * from './offerUpdates'
export * from './publicOffers'
