export * from './useLegalVerification'
export * from './verificationApi'
