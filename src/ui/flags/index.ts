export { CountryChipHangingFlag } from './CountryChipHangingFlag'
export { UserRegionFlag } from './UserRegionFlag'
