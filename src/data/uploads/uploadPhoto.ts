import { type Result } from '@/core/api'
import { photos } from '@/platform/photos'

import { uploadFile, type UploadFields } from './uploadFile'

const HEIC = /\.hei[cf]$/i
const PICTURE = /\.(jpe?g|png|webp)$/i

/** Sends a photo from the device. One that only some devices can read goes as a JPEG. */
export async function uploadPhoto(uri: string, fields: UploadFields): Promise<Result<string | null>> {
  const isHeic = HEIC.test(uri)
  const sent = isHeic ? await photos.toJpeg(uri, { quality: 0.88 }).catch(() => null) : uri
  if (sent === null) return { ok: false, kind: 'refused', status: 0 }
  const name = (uri.split('/').at(-1) || `image_${Date.now()}`).replace(HEIC, '.jpg')
  const file = { uri: sent, name: PICTURE.test(name) ? name : `${name}.jpg`, type: 'image/jpeg' }
  const answer = await uploadFile({ ...fields, file })
  if (isHeic) void photos.remove(sent)
  return answer
}
