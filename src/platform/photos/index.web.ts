import { chooseFiles } from '../chooseFiles'
import { makeJpeg } from './makeJpeg'
import { type Photos, type PickedPhoto } from './types'

export type * from './types'

// Without HEIC in this list, the browsers of Apple's devices hand such photos over as JPEG; others can't read them.
const READABLE = 'image/jpeg,image/png,image/webp'

/** `blob:` URLs don't contain the name of the file, so it is appended. */
const toUri = (blob: Blob, name: string) => `${URL.createObjectURL(blob)}#/${encodeURIComponent(name)}`

/** First bytes of JPEG, PNG, WebP, and HEIC, which Safari can convert. The service checks the same ones. */
const PICTURE = /^(?:\xff\xd8\xff|\x89PNG|RIFF.{4}WEBP|.{4}ftyp(?:hei|mif))/s

async function take(file: File): Promise<PickedPhoto> {
  const start = String.fromCharCode(...new Uint8Array(await file.slice(0, 12).arrayBuffer()))
  return { uri: toUri(file, file.name), size: file.size, name: file.name, isPicture: PICTURE.test(start) }
}

const readBlob = async (uri: string) => (await fetch(uri)).blob()

export const photos: Photos = {
  ensureAccess: async () => true,
  pick: async ({ limit = 1 } = {}) =>
    Promise.all((await chooseFiles({ accept: READABLE, multiple: limit > 1 })).map(take)),
  getSize: uri =>
    readBlob(uri).then(
      blob => blob.size,
      () => null,
    ),
  toJpeg: async (uri, options) => toUri(await makeJpeg(await readBlob(uri), options), 'photo.jpg'),
  remove: async uri => URL.revokeObjectURL(uri.replace(/#.*/, '')),
}
