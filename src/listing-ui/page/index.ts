export { ClosedOfferOverlay } from './ClosedOfferOverlay'
export { LegalVerifiedShieldBadge } from './LegalVerifiedShieldBadge'
