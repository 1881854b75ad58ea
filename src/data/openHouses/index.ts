export * from './mutations'
export {
  useHostedOpenHouses,
  useOpenHouse,
  useNextOpenHouse,
  useOpenHouseReservations,
  useOpenHouseTicker,
  usePublishedOpenHouses,
} from './queries'
