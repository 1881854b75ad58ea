import { type UserRow } from '../accounts/store'
import { type SavedFile } from '../lib/files/files'
import { isPhoto } from '../lib/files/fileTypes'
import { MEGABYTE, type SentFile } from '../lib/files/form'
import { httpErrors } from '../lib/httpErrors'
import { type Service } from '../lib/service'
import { ownListing } from '../listings/access'
import { MAX_PHOTOS, filesOf, photosOf } from '../listings/store'

/**
 * Twice the limit, because apps that replace all photos upload the new ones first. Nothing is lost if an upload fails.
 */
const ROOM = 2 * MAX_PHOTOS
const PHOTO_BYTES = 20 * MEGABYTE
/** Twice the 100 MB that a listing's pictures may have, for the same reason. */
const ROOM_BYTES = 2 * 100 * MEGABYTE

/** Appends a photo, or replaces the floor plan. `use` runs in the same transaction. */
export async function addListingPicture<Result>(
  { db, clock, files }: Service,
  user: UserRow,
  sent: SentFile,
  { listingId, isFloorPlan }: { listingId: number; isFloorPlan: boolean },
  use: (saved: SavedFile) => Result,
): Promise<Result> {
  if (sent.size > PHOTO_BYTES) throw httpErrors.tooLarge('Zdjęcie może mieć najwyżej 20 MB.')
  const add = (saved: SavedFile) => {
    if (!isPhoto(saved)) throw httpErrors.wrongType('Zdjęcie musi być w formacie JPEG, PNG lub WebP.')
    const listing = ownListing(db, user, listingId)
    const photos = photosOf(listing)
    if (!isFloorPlan && photos.length >= ROOM)
      throw httpErrors.conflict(`Oferta może mieć najwyżej ${MAX_PHOTOS} zdjęć.`)
    const others = isFloorPlan ? photos : filesOf(listing)
    if (files.sizeOf(others) + sent.size > ROOM_BYTES)
      throw httpErrors.tooLarge('Zdjęcia jednej oferty mogą mieć razem najwyżej 100 MB.')
    const change = isFloorPlan ? { floorPlanUrl: saved.url } : { images: JSON.stringify([...photos, saved.url]) }
    db.update('listings', listingId, { ...change, updatedAt: clock.now() })
    return { result: use(saved), replaced: isFloorPlan ? listing.floorPlanUrl : null }
  }
  const { result, replaced } = await files.save(sent, saved => db.transaction(() => add(saved)))
  await files.remove([replaced])
  return result
}
