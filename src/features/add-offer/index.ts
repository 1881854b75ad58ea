export { FloatingNextButton } from './button/FloatingNextButton'
export { useOfferStore } from './wizard'
