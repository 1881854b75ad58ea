export { LandRegisterField, type LandRegisterFieldProps } from './LandRegisterField'
export { OwnerLegalVerificationCard } from './OwnerLegalVerificationCard'
