import { API_URL } from '@/core/api'
import { resolveMediaUrl } from '@/domain/mediaUrl'

export const OFFER_EDIT_MAX_PHOTOS = 15

export type OfferEditPhoto = {
  /** Stays with the photo: its path on the service, or its file on the device. */
  key: string
  /** What is shown. */
  source: string
  /** Under which the service has it; null for a new one. */
  serverPath: string | null
}

/** Paths of the service itself go back without its address. */
const toServerPath = (address: string) =>
  address.startsWith(`${API_URL}/uploads`) ? address.slice(API_URL.length) : address

export function storedPhoto(address: string): OfferEditPhoto {
  const serverPath = toServerPath(address)
  return { key: serverPath, source: resolveMediaUrl(serverPath) ?? serverPath, serverPath }
}

/** The photo once it has been sent. It keeps its key and its picture, so that nothing on the screen changes. */
export const sentPhoto = (photo: OfferEditPhoto, address: string): OfferEditPhoto => ({
  ...photo,
  serverPath: toServerPath(address),
})

export const isNew = ({ serverPath }: OfferEditPhoto) => serverPath === null

/** Of the photos that the service has: whether it has got this one since the listing was read. */
export const isJustSent = ({ key, serverPath }: OfferEditPhoto) => key !== serverPath

/** By which the same photo is known in two lists. */
export const photoId = ({ serverPath, key }: OfferEditPhoto) => serverPath ?? key

/** Of those that the service has. */
export const storedPaths = (photos: readonly OfferEditPhoto[]): string[] =>
  photos.flatMap(({ serverPath }) => serverPath ?? [])
