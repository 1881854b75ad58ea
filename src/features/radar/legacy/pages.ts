export { Radar } from './Radar'
