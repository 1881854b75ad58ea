import { centerCrop } from './centerCrop'
import { type JpegOptions } from './types'

type Task = JpegOptions & { photo: Blob }

// Code of the web worker, which can't use anything else from this module.
const SOURCE = `
  const centerCrop = ${centerCrop.toString()}
  onmessage = async ({ data: { photo, quality, resizeTo, maxSide = Infinity } }) => {
    try {
      const picture = await createImageBitmap(photo)
      const scale = Math.min(1, maxSide / Math.max(picture.width, picture.height))
      const size = resizeTo ?? { width: Math.round(picture.width * scale), height: Math.round(picture.height * scale) }
      const { originX, originY, width, height } = centerCrop(picture, size)
      const canvas = new OffscreenCanvas(size.width, size.height)
      const context = canvas.getContext('2d')
      context.imageSmoothingQuality = 'medium'
      context.drawImage(picture, originX, originY, width, height, 0, 0, size.width, size.height)
      postMessage(await canvas.convertToBlob({ type: 'image/jpeg', quality }))
    } catch (error) {
      postMessage(String(error))
    }
  }`

/**
 * Browsers always decode the whole photo: half a second and 50 MB for 12 megapixels. A worker keeps the page responsive
 * meanwhile, and frees the memory when it ends.
 */
export async function makeJpeg(photo: Blob, options: JpegOptions): Promise<Blob> {
  const program = URL.createObjectURL(new Blob([SOURCE], { type: 'text/javascript' }))
  const worker = new Worker(program)
  try {
    return await new Promise<Blob>((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Blob | string>) =>
        data instanceof Blob ? resolve(data) : reject(new Error(data))
      worker.onerror = ({ message }) => reject(new Error(message))
      worker.postMessage({ ...options, photo } satisfies Task)
    })
  } finally {
    worker.terminate()
    URL.revokeObjectURL(program)
  }
}
