export { RadarHomeScreen } from './RadarHomeScreen'
