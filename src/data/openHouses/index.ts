export * from './mutations'
export {
  useHostedOpenHouses,
  useOpenHouse,
  useOpenHouseOf,
  useOpenHouseReservations,
  useOpenHouseTicker,
  usePublishedOpenHouses,
} from './queries'
