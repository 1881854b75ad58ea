export type * from './openHouse'
export * from './openHouses'
