import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { MAX_PHOTOS as COUNT } from '@/domain/listing/photoLists'

import { type App } from '../harness'
import { openWizardStep } from '../openWizardStep'
import { makePhoto, pickPhotos } from '../photos'
import { measureFrames } from './frames'

/** Picks as many photos as a listing may have, at the size of a phone's camera. */
export async function pickManyPhotos(app: App) {
  const page = await app.open({ signedInAs: 'sprzedajacy@example.com', withMap: false })
  await openWizardStep(5)(page)
  // Files on disk: passing so many photos from memory would keep the page busy by itself.
  const folder = await mkdtemp(join(tmpdir(), 'photos-'))
  const photo = join(folder, 'salon.jpg')
  await writeFile(photo, (await makePhoto(page, 4032, 3024)).buffer)
  const began = Date.now()
  const { longestMs } = await measureFrames(page, async () => {
    await pickPhotos(page, 'Otwórz galerię', Array<string>(COUNT).fill(photo))
    await page.getByRole('img', { name: `Zdjęcie ${COUNT}` }).waitFor()
    await page
      .getByText(/^\d+%$/)
      .first()
      .waitFor({ state: 'detached', timeout: 60_000 })
  })
  const ms = Date.now() - began
  /** Memory of the decoded photos. */
  const megabytes = await page.evaluate<number>(
    `[...document.images].reduce((sum, { naturalWidth, naturalHeight }) => sum + 4e-6 * naturalWidth * naturalHeight, 0)`,
  )
  await app.closePages()
  await rm(folder, { recursive: true })
  return { longestMs, ms, megabytes, megabytesAsTheyAre: COUNT * 4e-6 * 4032 * 3024 }
}
