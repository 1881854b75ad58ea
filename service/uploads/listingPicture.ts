import { type User } from '../accounts/store'
import { isPhoto } from '../frame/files/fileTypes'
import { type SavedFile } from '../frame/files/files'
import { type SentFile, MEGABYTE } from '../frame/files/form'
import { refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { ownListing } from '../listings/access'
import { photosOf } from '../listings/store'

const MOST_PHOTOS = 20
const PHOTO_BYTES = 20 * MEGABYTE

/** Adds a photo after the others, or sets the floor plan in place of the old one. */
export async function addListingPicture(
  { db, clock, files }: Service,
  user: User,
  sent: SentFile,
  { listingId, isFloorPlan }: { listingId: number; isFloorPlan: boolean },
): Promise<SavedFile> {
  if (sent.size > PHOTO_BYTES) throw refuse.tooLarge('Zdjęcie może mieć najwyżej 20 MB.')
  const add = (saved: SavedFile) => {
    if (!isPhoto(saved)) throw refuse.wrongType('Zdjęcie musi być w formacie JPEG, PNG lub WebP.')
    const listing = ownListing(db, user, listingId)
    const photos = photosOf(listing)
    if (!isFloorPlan && photos.length >= MOST_PHOTOS)
      throw refuse.conflict(`Oferta może mieć najwyżej ${MOST_PHOTOS} zdjęć.`)
    const change = isFloorPlan ? { floorPlanUrl: saved.url } : { images: JSON.stringify([...photos, saved.url]) }
    db.update('listings', listingId, { ...change, updatedAt: clock.now() })
    return { saved, replaced: isFloorPlan ? listing.floorPlanUrl : null }
  }
  const { saved, replaced } = await files.save(sent, saved => db.transaction(() => add(saved)))
  await files.remove([replaced])
  return saved
}
