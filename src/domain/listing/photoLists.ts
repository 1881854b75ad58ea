/** So many of a listing's photos are shown. Those that come to take the place of others stand behind them, unseen. */
export const MAX_PHOTOS = 20

type PhotoLists = {
  /** As somebody knew the photos of a listing before changing them. */
  before: readonly string[]
  /** As the same person wants them. */
  wanted: readonly string[]
  /** As others have left them meanwhile. */
  now: readonly string[]
  /** The order of `wanted` counts, also when nothing seems to be moved. */
  isOrdered?: boolean
}

/**
 * Lays what somebody has changed over the photos as they stand: what others have added stays, and what they have taken out
 * stays away.
 */
export function mergePhotos({ before, wanted, now, isOrdered = false }: PhotoLists): string[] {
  const photos = isOrdered || isReordered(before, wanted) ? [...wanted, ...now] : [...now, ...wanted]
  const stays = (photo: string) => !before.includes(photo) || (wanted.includes(photo) && now.includes(photo))
  return [...new Set(photos)].filter(stays)
}

/** New photos come behind the others by themselves. Who exchanges all of them decides on the order, too. */
export function isReordered(before: readonly string[], wanted: readonly string[]): boolean {
  const kept = before.filter(photo => wanted.includes(photo))
  const added = wanted.filter(photo => !before.includes(photo))
  return kept.length === 0 || [...kept, ...added].some((photo, index) => photo !== wanted[index])
}
