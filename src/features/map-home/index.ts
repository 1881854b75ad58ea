export { Gallery, SearchSheet } from './lazyComponents'
export { RadarHomeScreen } from './RadarHomeScreen'
