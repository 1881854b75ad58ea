import { createFakeState } from '@/testing/fakes'

import { type JpegOptions, type Photos, type PickedPhoto, type PickPhotosOptions } from './types'

export type * from './types'

export const fakePhotos = createFakeState(() => ({
  hasAccess: true,
  /** What the user picks; nothing stands for a cancelled pick. */
  picked: [] as PickedPhoto[],
  picks: [] as PickPhotosOptions[],
  /** The sizes of local files by their address. */
  sizes: {} as Record<string, number | undefined>,
  conversions: [] as (JpegOptions & { uri: string })[],
  removed: [] as string[],
}))

export const photos: Photos = {
  ensureAccess: async () => fakePhotos.hasAccess,
  pick: async (options = {}) => {
    fakePhotos.picks.push(options)
    return fakePhotos.picked
  },
  getSize: async uri => fakePhotos.sizes[uri] ?? null,
  toJpeg: async (uri, options) => {
    fakePhotos.conversions.push({ uri, ...options })
    return `${uri}.jpg`
  },
  remove: async uri => void fakePhotos.removed.push(uri),
}
