import { lazyPiece } from '@/ui'

/** All photos of a listing in full. */
export const PhotoGallery = lazyPiece(async () => (await import('./gallery/PhotoGallery')).PhotoGallery)
