import { type PhotoSize } from './types'

/** The largest part in the middle of a photo that has the wanted proportions. */
export function centerCrop(photo: PhotoSize, wanted: PhotoSize) {
  const scale = Math.min(photo.width / wanted.width, photo.height / wanted.height)
  const width = Math.round(wanted.width * scale)
  const height = Math.round(wanted.height * scale)
  return {
    originX: Math.floor((photo.width - width) / 2),
    originY: Math.floor((photo.height - height) / 2),
    width,
    height,
  }
}
