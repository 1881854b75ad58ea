export * from './changes'
export {
  useHostedOpenHouses,
  useOpenHouse,
  useOpenHouseOf,
  useOpenHouseReservations,
  useOpenHouseTicker,
  usePublishedOpenHouses,
} from './queries'
