export { FloatingNextButton } from './button/FloatingNextButton'
export { useOfferStore } from './draft/store'
export { useInterruptedPublications } from './publish/useInterruptedPublications'
