export { FloatingNextButton } from './button/FloatingNextButton'
export { useOfferStore } from './draft/store'
