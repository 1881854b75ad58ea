export { SignInAgainSheet } from './signIn/SignInAgainSheet'
export { SmsVerificationScreen } from './phone/SmsVerificationScreen'
export { TermsScreen } from './terms/TermsScreen'
