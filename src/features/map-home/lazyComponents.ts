import { lazyWithPreload } from '@/ui'

// Components that open over the map. Loaded separately, so that they don't delay the first screen.

export const Gallery = lazyWithPreload(async () => (await import('./gallery/Gallery')).Gallery)
export const AreaPicker = lazyWithPreload(async () => (await import('./areaPicker/AreaPicker')).AreaPicker)
export const SearchSheet = lazyWithPreload(async () => (await import('./search/SearchSheet')).SearchSheet)
