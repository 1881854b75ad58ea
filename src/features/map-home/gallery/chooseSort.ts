import { locateUser } from '@/core/hooks'
import { t } from '@/core/i18n'
import { promptForSettings } from '@/core/promptForSettings'
import { deviceLocation } from '@/platform/location'
import { showDialog } from '@/ui'

import { type HomeStore } from '../state/homeStore'
import { keepPosition } from '../state/usePosition'
import { type GallerySort } from './galleryChoice'

/** Sorting by distance needs the user's position. The order stays as it was until that is found. */
export async function chooseSort(store: HomeStore, sort: GallerySort) {
  const before = store.getState().gallery
  if (sort === 'NEAREST' && !(await findPosition(store))) return
  // The user may have chosen another order in the meantime.
  if (store.getState().gallery.sort === before.sort) store.changeGallery({ sort })
}

async function findPosition(store: HomeStore): Promise<boolean> {
  if (store.getState().position) return true
  const found = await locateUser({ isWanted: true })
  if (found) keepPosition(store, found)
  else await explainFailure()
  return found !== null
}

async function explainFailure() {
  const permission = await deviceLocation.readPermission().catch(() => null)
  if (permission === null || permission === 'granted') {
    const text = t('radar.home.galleryLocationFailedBody')
    void showDialog({ title: t('radar.home.galleryLocationFailedTitle'), text })
    return
  }
  promptForSettings(
    t('radar.home.galleryLocationDeniedTitle'),
    t('radar.home.galleryLocationDeniedBody'),
    t('radar.home.galleryLocationSettings'),
  )
}
