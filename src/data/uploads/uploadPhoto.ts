import { type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { type UserSession } from '@/core/query'
import { type JpegOptions, photos } from '@/platform/photos'

import { type UploadFields, uploadFile } from './uploadFile'

const HEIC = /\.hei[cf]$/i
const PICTURE = /\.(jpe?g|png|webp)$/i

/** HEIC photos can be shown only by some devices. */
export const uriLooksHeic = (uri: string): boolean => HEIC.test(uri)

type PhotoOptions = {
  /** Options for the conversion of HEIC photos. */
  jpeg?: JpegOptions
  /** Called after the conversion, before the upload. */
  onSend?: () => void
  /** As in `uploadFile`. */
  session?: UserSession
}

/** Uploads a photo of a listing; `file` is its local URI. */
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
