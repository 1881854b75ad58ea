export { CountryChipHangingFlag } from './CountryChipHangingFlag'
export { UserRegionFlag, type UserRegionFlagProps } from './UserRegionFlag'
