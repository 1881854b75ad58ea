import { act, renderHook } from '@testing-library/react-native'

import { dropDialogs, useCurrentDialog } from '@/core/dialog'
import { MAX_PHOTOS } from '@/domain/listing'
import { fakePhotos } from '@/platform/photos/fake'

import { sampleDraft } from '../draft/sampleDraft'
import { useOfferStore } from '../draft/store'
import { usePublishing } from '../publish/publishingStore'
import { pickGallery, setPhotos } from './addPhotos'
import { estimateBytesForDraftImage } from './mediaBudget'
import { waitForPhotos } from './pendingPhotos'
import { usePreviews } from './photoFiles'

const draft = () => useOfferStore.getState().draft
const photo = (name: string, size: number | null = null) => ({ uri: `file:///${name}`, size })
let dialog: { readonly current: ReturnType<typeof useCurrentDialog> }

beforeEach(() => {
  act(dropDialogs)
  dialog = renderHook(() => useCurrentDialog()).result
  useOfferStore.setState({ draft: { ...sampleDraft, images: [], imageByteSizes: {} } })
})

test.each([
  ['a.jpg', 400, 2_500_000, 2_500_000],
  ['a.jpg', 1_200_000, undefined, 1_200_000],
  ['a.jpg', null, undefined, 943_718],
  ['a.HEIC', 4_000_000, undefined, 1_269_120],
  ['a.heif', 100_000, undefined, 430_080],
  ['a.heic', 20_000_000, undefined, 2_306_867],
  ['a.heic', null, undefined, 1_321_205],
])('%s, with %s bytes reported and %s measured, counts as %s bytes', async (name, reported, measured, expected) => {
  const { uri } = photo(name)
  fakePhotos.sizes = { [uri]: measured }
  expect(await estimateBytesForDraftImage(uri, reported)).toBe(expected)
  // The converted copy that was measured is deleted.
  expect(fakePhotos.removed).toEqual(fakePhotos.conversions.map(({ uri }) => `${uri}.jpg`))
})

test('adds picked photos up to the size limit, and keeps changes that the owner makes meanwhile', async () => {
  const uris = [1, 2, 3, 4, 5, 6].map(number => photo(`${number}.heic`))
  fakePhotos.sizes = Object.fromEntries(uris.map(({ uri }) => [`${uri}.jpg`, 4_194_304]))
  fakePhotos.picked = uris
  const stop = useOfferStore.subscribe(({ draft: { images } }) => {
    if (images.length !== 2) return
    stop()
    setPhotos(images.slice(1))
  })
  await act(pickGallery)
  // One photo was removed, which made room for the last one.
  expect(draft().images.map(uri => uri.at(-6))).toEqual(['2', '3', '4', '5', '6'])

  fakePhotos.picked = [photo('7.jpg', 1), photo('8.jpg', 1)]
  await act(() => {
    const picking = pickGallery()
    // The button is disabled from the press on.
    expect(waitForPhotos()).not.toBeNull()
    return picking
  })
  expect(dialog.current?.text).toMatch(/limit wysyłki 20 MB.*\n.*\nNie zmieściło się: zdjęcie nr 1\.\n.*: 1\.$/)
  expect(draft().images).toHaveLength(5)
  expect(fakePhotos.removed).toEqual(expect.arrayContaining(['file:///1.heic', 'file:///7.jpg', 'file:///8.jpg']))
})

test('adds no photos beyond MAX_PHOTOS, and none without permission', async () => {
  setPhotos(Array.from({ length: MAX_PHOTOS - 1 }, (_, index) => `file:///${index}.jpg`))
  fakePhotos.picked = [photo('a.jpg', 1), photo('b.jpg', 1)]
  await act(pickGallery)
  expect(fakePhotos.picks).toEqual([{ limit: 1 }])
  expect(draft().images).toHaveLength(MAX_PHOTOS)
  // Browsers ignore the picker's limit, so a dialog says that photos are missing.
  expect(dialog.current?.title).toBe('Limit zdjęć')
  act(dropDialogs)
  await act(pickGallery)
  expect(dialog.current?.title).toBe('Limit zdjęć')

  act(dropDialogs)
  setPhotos([])
  fakePhotos.hasAccess = false
  await act(pickGallery)
  expect(dialog.current?.title).toBe('Brak dostępu do zdjęć')
})

test('deletes the file of a removed photo, but not during a publication', async () => {
  setPhotos(['file:///a.jpg'])
  await act(async () => {})
  expect(usePreviews.getState()).toEqual({ 'file:///a.jpg': 'file:///a.jpg.jpg' })
  usePublishing.setState({ isBusy: true })
  useOfferStore.getState().resetDraft()
  expect([usePreviews.getState(), fakePhotos.removed]).toEqual([{}, ['file:///a.jpg.jpg']])
  usePublishing.setState({ isBusy: false })
  expect(fakePhotos.removed).toContain('file:///a.jpg')
})

test('names a picked file that is no picture, and adds the others', async () => {
  fakePhotos.picked = [{ ...photo('1'), name: 'umowa.pdf', isPicture: false }, photo('a.jpg')]
  await act(pickGallery)
  expect(dialog.current).toMatchObject({ title: 'To nie jest zdjęcie', text: expect.stringContaining('umowa.pdf') })
  expect([draft().images, fakePhotos.removed]).toEqual([['file:///a.jpg'], ['file:///1']])
})
