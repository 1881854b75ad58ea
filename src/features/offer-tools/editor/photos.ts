import { API_URL } from '@/core/api'
import { resolveMediaUrl } from '@/domain/mediaUrl'

export const OFFER_EDIT_MAX_PHOTOS = 15

export type OfferEditPhoto = {
  /** Never changes: the photo's path at the service, or its local file. */
  key: string
  /** The URI to display. */
  source: string
  /** Path at the service; null for a new photo. */
  serverPath: string | null
}

/** The service stores its own files without its host. */
const toServerPath = (address: string) =>
  address.startsWith(`${API_URL}/uploads`) ? address.slice(API_URL.length) : address

export function storedPhoto(address: string): OfferEditPhoto {
  const serverPath = toServerPath(address)
  return { key: serverPath, source: resolveMediaUrl(serverPath) ?? serverPath, serverPath }
}

/** The photo after its upload. Key and source stay, so that nothing changes on the screen. */
export const sentPhoto = (photo: OfferEditPhoto, address: string): OfferEditPhoto => ({
  ...photo,
  serverPath: toServerPath(address),
})

export const isNew = ({ serverPath }: OfferEditPhoto) => serverPath === null

/** Whether a stored photo was uploaded after the listing was read. */
export const isJustSent = ({ key, serverPath }: OfferEditPhoto) => key !== serverPath

/** Identifies the same photo in two lists. */
export const photoId = ({ serverPath, key }: OfferEditPhoto) => serverPath ?? key

/** Leaves out new photos. */
export const storedPaths = (photos: readonly OfferEditPhoto[]): string[] =>
  photos.flatMap(({ serverPath }) => serverPath ?? [])
