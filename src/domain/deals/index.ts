export * from './closedSale'
export * from './dealEvents'
export * from './dealReviews'
