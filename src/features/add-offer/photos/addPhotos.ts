import { t } from '@/core/i18n'
import { pickListingPhotos } from '@/listing-ui/photos'
import { haptic } from '@/platform/haptics'
import { photos, type PickedPhoto } from '@/platform/photos'
import { showDialog } from '@/ui'

import { onNewDraft } from '../draft/onNewDraft'
import { ADD_OFFER_MAX_IMAGES } from '../draft/stepRules'
import { useOfferStore } from '../draft/store'
import { canAcceptDraftImage, estimateBytesForDraftImage } from './mediaBudget'
import { usePendingPhotos } from './pendingPhotos'

let drafts = 0
onNewDraft(() => (drafts += 1))

const getDraft = () => useOfferStore.getState().draft

export async function pickGallery() {
  if (usePendingPhotos.getState().arriving) return
  const room = ADD_OFFER_MAX_IMAGES - getDraft().images.length
  if (room <= 0) return showNoRoom()
  // Phones take seconds to prepare many photos before the picker returns them.
  const arriving = bringIn(room).finally(() => usePendingPhotos.setState({ arriving: null }))
  usePendingPhotos.setState({ arriving })
  await arriving
}

/** Appends each photo to the draft as it is by then, because the owner may change it meanwhile. */
async function bringIn(room: number) {
  const picked = await pick(room, 'addPhotosFailed')
  if (picked.length > 0) haptic('medium')
  const draftOfPick = drafts
  for (const [index, { uri, size }] of picked.entries()) {
    const bytes = await estimateBytesForDraftImage(uri, size)
    const { images, imageByteSizes } = getDraft()
    const isWanted = drafts === draftOfPick
    const isFull = images.length >= ADD_OFFER_MAX_IMAGES
    if (!isWanted || isFull || !canAcceptDraftImage(images, imageByteSizes, bytes)) {
      if (isWanted && isFull) showNoRoom()
      else if (isWanted) showLimit(picked, index)
      for (const dropped of picked.slice(index)) void photos.remove(dropped.uri)
      return
    }
    if (!images.includes(uri)) setPhotos([...images, uri], { ...imageByteSizes, [uri]: bytes })
  }
}

const showNoRoom = () =>
  void showDialog({
    title: t('addOffer.step5.alerts.photoLimit.title'),
    text: t('addOffer.step5.alerts.photoLimit.message', { max: ADD_OFFER_MAX_IMAGES }),
  })

/** Names the first photo that didn't fit, and counts those after it. */
function showLimit(picked: readonly PickedPhoto[], index: number) {
  const texts = 'addOffer.step5.alerts.storageLimit'
  const photo = picked[index]?.name ?? t(`${texts}.photoNumber`, { number: index + 1 })
  const count = picked.length - index - 1
  const text = [
    t(`${texts}.message`),
    t(`${texts}.tooLarge`, { photo }),
    count > 0 && t(`${texts}.othersMissing`, { count }),
  ]
  void showDialog({ title: t(`${texts}.title`), text: text.filter(Boolean).join('\n') })
}

export function setPhotos(images: readonly string[], sizes = getDraft().imageByteSizes) {
  const imageByteSizes = Object.fromEntries(images.flatMap(uri => (sizes[uri] ? [[uri, sizes[uri]]] : [])))
  useOfferStore.getState().updateDraft({ images, imageByteSizes })
}

export async function pickFloorPlan() {
  const [picked] = await pick(1, 'floorPlanFailed')
  if (!picked) return
  haptic('success')
  useOfferStore.getState().updateDraft({ floorPlan: picked.uri })
}

/** Empty if the draft was replaced while the picker was open. */
async function pick(...asking: Parameters<typeof pickListingPhotos>): Promise<PickedPhoto[]> {
  const draftOfPick = drafts
  const picked = await pickListingPhotos(...asking)
  if (drafts === draftOfPick) return picked
  for (const { uri } of picked) void photos.remove(uri)
  return []
}
