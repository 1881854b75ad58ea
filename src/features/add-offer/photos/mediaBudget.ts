import { uriLooksHeic } from '@/data/uploads'
import { photos } from '@/platform/photos'

const MEGABYTE = 1_048_576

export const OFFER_MEDIA_UPLOAD_CAP_MB = 20
const OFFER_MEDIA_UPLOAD_CAP_BYTES = OFFER_MEDIA_UPLOAD_CAP_MB * MEGABYTE

/** For photos whose size can't be measured. */
const OFFER_MEDIA_DEFAULT_IMAGE_BYTES = 943_718
const DEFAULT_HEIC_BYTES = 1_321_205

/** For HEIC photos, which only some devices can display. */
export const JPEG_FOR_UPLOAD = { quality: 0.8 }

/** Upload size of a photo in bytes. `reported` is the picker's size of the original file. */
export async function estimateBytesForDraftImage(uri: string, reported: number | null): Promise<number> {
  const measured = await measure(uri).catch(() => null)
  if (measured) return Math.round(measured)
  if (!reported) return uriLooksHeic(uri) ? DEFAULT_HEIC_BYTES : OFFER_MEDIA_DEFAULT_IMAGE_BYTES
  if (!uriLooksHeic(uri)) return Math.round(reported)
  return Math.min(2_306_867, Math.max(430_080, Math.round(reported * 0.22 + 389_120)))
}

async function measure(uri: string): Promise<number | null> {
  if (!uriLooksHeic(uri)) return photos.getSize(uri)
  const jpeg = await photos.toJpeg(uri, JPEG_FOR_UPLOAD)
  try {
    return await photos.getSize(jpeg)
  } finally {
    void photos.remove(jpeg)
  }
}

type Sizes = Readonly<Record<string, number>>

const sumEstimatedUploadBytes = (images: readonly string[], sizes: Sizes): number =>
  images.reduce((sum, uri) => sum + (sizes[uri] ?? OFFER_MEDIA_DEFAULT_IMAGE_BYTES), 0)

export const uploadMegabytes = (images: readonly string[], sizes: Sizes): number =>
  sumEstimatedUploadBytes(images, sizes) / MEGABYTE

/** Whether one more photo fits into the upload limit. */
export const canAcceptDraftImage = (images: readonly string[], sizes: Sizes, bytes: number): boolean =>
  sumEstimatedUploadBytes(images, sizes) + bytes <= OFFER_MEDIA_UPLOAD_CAP_BYTES
