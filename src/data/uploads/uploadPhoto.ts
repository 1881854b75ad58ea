import { type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { type UserSession } from '@/core/query'
import { type JpegOptions, photos } from '@/platform/photos'

import { uploadFile, type UploadFields } from './uploadFile'

const HEIC = /\.hei[cf]$/i
const PICTURE = /\.(jpe?g|png|webp)$/i

/** Only some devices can read such a photo. */
export const uriLooksHeic = (uri: string): boolean => HEIC.test(uri)

type PhotoOptions = {
  /** How a photo is converted that only some devices can read. */
  jpeg?: JpegOptions
  /** The conversion is over. */
  onSend?: () => void
  /** As in `uploadFile`. */
  session?: UserSession
}

/** Sends a photo of a listing from the device: `file` is its address there. */
export async function uploadPhoto(
  fields: UploadFields & { file: string },
  { jpeg = { quality: 0.88 }, onSend, session }: PhotoOptions = {},
): Promise<Result<string | null>> {
  const uri = fields.file
  const isHeic = uriLooksHeic(uri)
  const sent = isHeic ? await photos.toJpeg(uri, jpeg).catch(() => null) : uri
  if (sent === null) {
    return { ok: false, kind: 'refused', status: 0, text: t('addOffer.step6.alerts.publishError.uploadUnknown') }
  }
  onSend?.()
  const name = (uri.split('/').at(-1) || `image_${Date.now()}`).replace(HEIC, '.jpg')
  const file = { uri: sent, name: PICTURE.test(name) ? name : `${name}.jpg`, type: 'image/jpeg' }
  const answer = await uploadFile({ ...fields, file }, { session, original: fields })
  if (isHeic) void photos.remove(sent)
  return answer
}
