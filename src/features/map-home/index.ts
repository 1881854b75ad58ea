export { Gallery, SearchSheet } from './pieces'
export { RadarHomeScreen } from './RadarHomeScreen'
