import { lazyWithPreload } from '@/ui'

/** All photos of a listing in full. */
export const PhotoGallery = lazyWithPreload(async () => (await import('./gallery/PhotoGallery')).PhotoGallery)
