import { showDialog } from '@/core/dialog'
import { t } from '@/core/i18n'
import { links } from '@/platform/links'
import { photos, type PickedPhoto } from '@/platform/photos'

export type NewPhoto = {
  /** The file on the device. */
  uri: string
  /** A small copy to show: drawn as they are, the photos of a phone would fill a gigabyte. */
  preview: string
}

/** Sharp enough for the widest place that shows one. */
const PREVIEW = { quality: 0.7, maxSide: 960 }

export const addPreview = async (uri: string): Promise<NewPhoto> => ({
  uri,
  preview: await photos.toJpeg(uri, PREVIEW).catch(() => uri),
})

/** Nothing when the user cancels, and when it can't be done, which is explained then. */
export async function pickListingPhotos(
  limit: number,
  failure: 'addPhotosFailed' | 'floorPlanFailed',
): Promise<PickedPhoto[]> {
  try {
    if (!(await photos.ensureAccess())) return explainAccess()
    return await photos.pick({ limit })
  } catch (error) {
    const reason = error instanceof Error ? error.message.trim() : ''
    const texts = `addOffer.step5.alerts.${failure}` as const
    void showDialog({ title: t(`${texts}.title`), text: reason || t(`${texts}.message`) })
    return []
  }
}

function explainAccess(): [] {
  void showDialog({
    title: t('addOffer.step5.alerts.photoAccess.title'),
    text: t('addOffer.step5.alerts.photoAccess.message'),
    buttons: [
      { text: t('addOffer.common.cancel'), style: 'cancel' },
      { text: t('addOffer.common.settings'), onPress: () => void links.openAppSettings() },
    ],
  })
  return []
}
