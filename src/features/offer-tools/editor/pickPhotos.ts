import { plural, t } from '@/core/i18n'
import { makePreview, pickListingPhotos } from '@/listing-ui/photos'
import { haptic } from '@/platform/haptics'
import { type PickedPhoto } from '@/platform/photos'
import { showDialog } from '@/ui'

import { changeForm, type Editor } from './editor'
import { OFFER_EDIT_MAX_PHOTOS, type OfferEditPhoto } from './photos'

const max = OFFER_EDIT_MAX_PHOTOS

const roomIn = (editor: Editor) => max - editor.getState().form.photos.length

const newPhoto = async ({ uri }: PickedPhoto): Promise<OfferEditPhoto> => ({
  key: uri,
  source: await makePreview(uri),
  serverPath: null,
})

const tellLimit = (text: string) => void showDialog({ title: t('offer.edit.alerts.photoLimitTitle'), text })

export async function pickPhotos(editor: Editor) {
  haptic('light')
  if (roomIn(editor) <= 0) return tellLimit(t('offer.edit.alerts.photoLimitMax', { max }))
  const files = await pickListingPhotos(max, 'addPhotosFailed')
  const count = roomIn(editor)
  if (files.length > count) tellLimit(t(plural(count, partTexts), { count, max }))
  for (const file of files.slice(0, Math.max(0, count))) {
    const photo = await newPhoto(file)
    changeForm(editor, ({ photos }) => (photos.length < max ? { photos: [...photos, photo] } : {}))
  }
}

const partTexts = {
  one: 'offer.edit.alerts.photoLimitPartialOne',
  few: 'offer.edit.alerts.photoLimitPartialFew',
  many: 'offer.edit.alerts.photoLimitPartialMany',
} as const

export async function pickFloorPlan(editor: Editor) {
  haptic('light')
  const [file] = await pickListingPhotos(1, 'floorPlanFailed')
  if (!file) return
  const floorPlan = await newPhoto(file)
  changeForm(editor, () => ({ floorPlan }))
}
