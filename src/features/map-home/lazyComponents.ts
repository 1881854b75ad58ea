import { lazyWithPreload } from '@/ui'

// What opens over the map. It is loaded apart, so that the first screen doesn't wait for it.

export const Gallery = lazyWithPreload(async () => (await import('./gallery/Gallery')).Gallery)
export const AreaPicker = lazyWithPreload(async () => (await import('./areaPicker/AreaPicker')).AreaPicker)
export const SearchSheet = lazyWithPreload(async () => (await import('./search/SearchSheet')).SearchSheet)
