import { lazyPiece } from '@/ui'

// What opens over the map. It is loaded apart, so that the first screen doesn't wait for it.

export const Gallery = lazyPiece(async () => (await import('./gallery/Gallery')).Gallery)
export const AreaPicker = lazyPiece(async () => (await import('./areaPicker/AreaPicker')).AreaPicker)
export const SearchSheet = lazyPiece(async () => (await import('./search/SearchSheet')).SearchSheet)
