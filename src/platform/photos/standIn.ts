import { freshState } from '@/testing/standIns'

import { type JpegOptions, type PickedPhoto, type PickPhotosOptions, type Photos } from './types'

export type * from './types'

export const photosStandIn = freshState(() => ({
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
  ensureAccess: async () => photosStandIn.hasAccess,
  pick: async (options = {}) => {
    photosStandIn.picks.push(options)
    return photosStandIn.picked
  },
  getSize: async uri => photosStandIn.sizes[uri] ?? null,
  toJpeg: async (uri, options) => {
    photosStandIn.conversions.push({ uri, ...options })
    return `${uri}.jpg`
  },
  remove: async uri => void photosStandIn.removed.push(uri),
}
