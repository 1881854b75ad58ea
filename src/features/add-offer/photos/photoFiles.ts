import { create } from 'zustand'

import { makePreview } from '@/listing-ui/photos'
import { photos } from '@/platform/photos'

import { type OfferDraft } from '../draft/draft'
import { useOfferStore } from '../draft/store'
import { usePublishing } from '../publish/publishingStore'

/** Thumbnails of the draft's photos, by the photos' URIs. */
export const usePreviews = create<Readonly<Record<string, string>>>()(() => ({}))

const filesOf = ({ images, floorPlan }: OfferDraft) => (floorPlan ? [...images, floorPlan] : images)

const isInDraft = (uri: string) => filesOf(useOfferStore.getState().draft).includes(uri)

async function addPreview(uri: string) {
  const preview = await makePreview(uri)
  if (isInDraft(uri)) usePreviews.setState({ [uri]: preview })
  else if (preview !== uri) void photos.remove(preview)
}

function release(uri: string) {
  const { [uri]: preview, ...others } = usePreviews.getState()
  usePreviews.setState(others, true)
  if (preview && preview !== uri) void photos.remove(preview)
  whenIdle(() => void photos.remove(uri))
}

/** Waits for a running publication, because it still uploads the files that the draft had at its start. */
function whenIdle(work: () => void) {
  if (!usePublishing.getState().isBusy) return work()
  const stop = usePublishing.subscribe(({ isBusy }) => {
    if (isBusy) return
    stop()
    work()
  })
}

useOfferStore.subscribe(({ draft }, before) => {
  if (draft.images === before.draft.images && draft.floorPlan === before.draft.floorPlan) return
  const [files, earlier] = [filesOf(draft), filesOf(before.draft)]
  earlier.filter(uri => !files.includes(uri)).forEach(release)
  files.filter(uri => !earlier.includes(uri)).forEach(uri => void addPreview(uri))
})
