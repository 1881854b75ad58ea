import { type FileChooser, type Page } from 'playwright-core'

/** Draws a photo of this size in the page. A file as large would bloat the repository. */
export async function makePhoto(page: Page, width: number, height: number) {
  const base64 = await page.evaluate<string>(`(async () => {
    const canvas = new OffscreenCanvas(${width}, ${height})
    const context = canvas.getContext('2d')
    for (let index = 0; index < 200; index++) {
      context.fillStyle = 'hsl(' + index * 47 + ' 50% 60%)'
      context.fillRect((index * 997) % ${width}, (index * 613) % ${height}, ${width} / 6, ${height} / 6)
    }
    const photo = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.7 })
    const bytes = new Uint8Array(await photo.arrayBuffer())
    return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
  })()`)
  return { name: 'salon.jpg', mimeType: 'image/jpeg', buffer: Buffer.from(base64, 'base64') }
}

/**
 * Opens the file chooser and picks photos: paths of files, or photos from `makePhoto`. A double click, as hurried users
 * make it, must not open a second chooser: the app would wait for that one, too.
 */
export async function pickPhotos(page: Page, button: string | RegExp, photos: Parameters<FileChooser['setFiles']>[0]) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: button }).dblclick()
  await (await chooser).setFiles(photos)
}
