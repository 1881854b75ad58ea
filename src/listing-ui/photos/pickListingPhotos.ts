import { showDialog } from '@/core/dialog'
import { t } from '@/core/i18n'
import { promptForSettings } from '@/core/promptForSettings'
import { photos, type PickedPhoto } from '@/platform/photos'

/** Sharp enough for the largest preview. */
const PREVIEW = { quality: 0.7, maxSide: 960 }

let lastPreview: Promise<unknown> = Promise.resolve()

/**
 * Returns the URI of a downscaled copy, because full-size photos would take a gigabyte of memory. Copies are made one
 * at a time: each needs the memory of a whole photo.
 */
export function makePreview(uri: string): Promise<string> {
  const preview = lastPreview.then(() => photos.toJpeg(uri, PREVIEW)).catch(() => uri)
  lastPreview = preview
  return preview
}

/** Empty if the user cancels or picking fails; a failure shows an alert. */
export async function pickListingPhotos(
  limit: number,
  failure: 'addPhotosFailed' | 'floorPlanFailed',
): Promise<PickedPhoto[]> {
  try {
    if (await photos.ensureAccess()) return dropOthers(await photos.pick({ limit }))
    const access = 'addOffer.step5.alerts.photoAccess'
    promptForSettings(t(`${access}.title`), t(`${access}.message`), t('addOffer.common.settings'))
    return []
  } catch (error) {
    const reason = error instanceof Error ? error.message.trim() : ''
    const texts = `addOffer.step5.alerts.${failure}` as const
    void showDialog({ title: t(`${texts}.title`), text: reason || t(`${texts}.message`) })
    return []
  }
}

/** Removes files that aren't pictures, and names them in an alert. The service would only reject them much later. */
function dropOthers(picked: readonly PickedPhoto[]): PickedPhoto[] {
  const others = picked.filter(({ isPicture }) => isPicture === false)
  if (others.length > 0) {
    const texts = 'addOffer.step5.alerts.notPictures'
    const names = others.map(({ name }) => name).join(', ')
    void showDialog({ title: t(`${texts}.title`), text: t(`${texts}.message`, { names }) })
    for (const { uri } of others) void photos.remove(uri)
  }
  return picked.filter(photo => !others.includes(photo))
}
