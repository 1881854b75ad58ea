export { type OpenHouseTickerItem, useOpenHouseLiveStore } from './openHouseLive'
