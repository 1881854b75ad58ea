/*
 * Runs the native photo code with both Expo modules mocked, so that no picker opens and no picture
 * is decoded. One test follows picked photos through `pick`, the other counts native objects
 * through `toJpeg`.
 */
import { ImageManipulator } from 'expo-image-manipulator'
import { launchImageLibraryAsync } from 'expo-image-picker'

import { photos } from './index.native'

jest.mock('expo-image-manipulator', () => ({ SaveFormat: {}, ImageManipulator: { manipulate: jest.fn() } }))

jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }))

test("converts a picked photo to JPEG if the service can't read its format", async () => {
  const assets = [{ uri: 'file:///1.HEIC', fileSize: 9 }, { uri: 'file:///2.avif' }]
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ assets } as never)
  // The spy replaces the property of `photos`, so `pick` must call the method through that object
  // to get this address.
  const toJpeg = jest.spyOn(photos, 'toJpeg').mockResolvedValueOnce('file:///copy.jpg')
  expect(await photos.pick({ limit: 2 })).toEqual([
    { uri: 'file:///1.HEIC', size: 9 },
    { uri: 'file:///copy.jpg', size: null },
  ])
  toJpeg.mockRestore()
})

test.each([
  ['succeeds', () => Promise.resolve({ uri: 'file:///photo.jpg' })],
  ['fails', () => Promise.reject(new Error('No space left'))],
])('toJpeg releases its native images if saving %s', async (_, saveAsync) => {
  // Goes up for each object handed out and down for each release: the edit and the rendered image
  // make 2, which must return to 0.
  let held = 0
  const hold = (item: object): object => {
    held += 1
    return { ...item, release: () => (held -= 1) }
  }
  const render = async () => hold({ width: 4, height: 3, saveAsync })
  const edit = hold({ crop: () => edit, resize: () => edit, renderAsync: render })
  jest.mocked(ImageManipulator.manipulate).mockReturnValue(edit as never)
  // The rejection is swallowed so that the count is also checked when saving fails.
  await photos.toJpeg('file:///photo.heic', { quality: 0.8, resizeTo: { width: 2, height: 2 } }).catch(() => {})
  expect(held).toBe(0)
})
