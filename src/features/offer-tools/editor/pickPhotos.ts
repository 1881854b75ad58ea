import { plural, t } from '@/core/i18n'
import { makePreview, pickListingPhotos } from '@/listing-ui/photos'
import { haptic } from '@/platform/haptics'
import { photos, type PickedPhoto } from '@/platform/photos'
import { showDialog } from '@/ui'

import { changeForm, type Editor } from './editor'
import { OFFER_EDIT_MAX_PHOTOS, type OfferEditPhoto } from './photos'

const max = OFFER_EDIT_MAX_PHOTOS

const roomIn = (editor: Editor) => max - editor.getState().form.photos.length

/** A save waits for `arriving`, because phones take seconds to prepare photos. Returns only this pick. */
function arrive(editor: Editor, pick: () => Promise<void>) {
  const picking = pick()
  const arriving = Promise.all([editor.getState().arriving, picking]).finally(() =>
    editor.setState(state => (state.arriving === arriving ? { arriving: null } : {})),
  )
  editor.setState({ arriving })
  return picking
}

async function newPhoto(editor: Editor, { uri }: PickedPhoto): Promise<OfferEditPhoto> {
  const source = await makePreview(uri)
  editor.setState(({ files }) => ({ files: [...files, uri, source] }))
  return { key: uri, source, serverPath: null }
}

/** Call it when the editor is no longer needed. Phones would keep the copies for weeks. */
export const removeFiles = (editor: Editor) => editor.getState().files.forEach(uri => void photos.remove(uri))

const showLimit = (text: string) => void showDialog({ title: t('offer.edit.alerts.photoLimitTitle'), text })

export async function pickPhotos(editor: Editor) {
  haptic('light')
  if (roomIn(editor) <= 0) return showLimit(t('offer.edit.alerts.photoLimitMax', { max }))
  await arrive(editor, async () => {
    const files = await pickListingPhotos(max, 'addPhotosFailed')
    const count = Math.max(0, roomIn(editor))
    if (files.length > count) showLimit(t(plural(count, partTexts), { count, max }))
    for (const { uri } of files.slice(count)) void photos.remove(uri)
    for (const file of files.slice(0, count)) {
      const photo = await newPhoto(editor, file)
      changeForm(editor, ({ photos }) => (photos.length < max ? { photos: [...photos, photo] } : {}))
    }
  })
}

const partTexts = {
  one: 'offer.edit.alerts.photoLimitPartialOne',
  few: 'offer.edit.alerts.photoLimitPartialFew',
  many: 'offer.edit.alerts.photoLimitPartialMany',
} as const

export async function pickFloorPlan(editor: Editor) {
  haptic('light')
  await arrive(editor, async () => {
    const [file] = await pickListingPhotos(1, 'floorPlanFailed')
    if (!file) return
    const floorPlan = await newPhoto(editor, file)
    changeForm(editor, () => ({ floorPlan }))
  })
}
