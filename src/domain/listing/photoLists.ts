/** Photos beyond this number aren't shown. While photos are being replaced, the new ones wait there. */
export const MAX_PHOTOS = 20

type PhotoLists = {
  /** The photos when the user began to edit. */
  before: readonly string[]
  /** The photos after the user's edits. */
  wanted: readonly string[]
  /** The photos as they are now, with changes from other devices. */
  now: readonly string[]
  /** Uses the order of `wanted`, even if it doesn't look changed. */
  isOrdered?: boolean
}

/** Three-way merge: photos that others have added meanwhile stay, those that they have removed stay away. */
export function mergePhotos({ before, wanted, now, isOrdered = false }: PhotoLists): string[] {
  const photos = isOrdered || isReordered(before, wanted) ? [...wanted, ...now] : [...now, ...wanted]
  const stays = (photo: string) => !before.includes(photo) || (wanted.includes(photo) && now.includes(photo))
  return [...new Set(photos)].filter(stays)
}

/** Whether the user has chosen an order. Photos added at the end don't count, replacing all of them does. */
export function isReordered(before: readonly string[], wanted: readonly string[]): boolean {
  const kept = before.filter(photo => wanted.includes(photo))
  const added = wanted.filter(photo => !before.includes(photo))
  return kept.length === 0 || [...kept, ...added].some((photo, index) => photo !== wanted[index])
}
