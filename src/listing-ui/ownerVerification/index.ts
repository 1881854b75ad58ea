export { LandRegisterField } from './LandRegisterField'
export { OwnerLegalVerificationCard } from './OwnerLegalVerificationCard'
