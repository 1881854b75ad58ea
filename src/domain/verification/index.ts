export { type LandRegistryCourt } from './landRegistryCourts'
export * from './landRegistryNumber'
export * from './offerVerification'
export * from './verificationView'
