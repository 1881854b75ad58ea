import { lazyPiece } from '@/ui'

/** The user's listings, and what can be done with them. */
export const MyOffersModal = lazyPiece(async () => (await import('./manager/MyOffersModal')).MyOffersModal)
