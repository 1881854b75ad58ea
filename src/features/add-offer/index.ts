export { FloatingNextButton } from './button/FloatingNextButton'
export { useOfferStore } from './draft/store'
export { useBrokenOffPublications } from './publish/useBrokenOffPublications'
