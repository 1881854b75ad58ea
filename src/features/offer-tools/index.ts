import { lazyWithPreload } from '@/ui'

/** The user's listings, and what can be done with them. */
export const MyOffersModal = lazyWithPreload(async () => (await import('./manager/MyOffersModal')).MyOffersModal)
