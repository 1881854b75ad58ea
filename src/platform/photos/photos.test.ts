import { ImageManipulator } from 'expo-image-manipulator'
import { launchImageLibraryAsync } from 'expo-image-picker'

import { photos } from './index.native'
import { withoutPlace } from './withoutPlace'

jest.mock('expo-image-manipulator', () => ({ SaveFormat: {}, ImageManipulator: { manipulate: jest.fn() } }))

jest.mock('expo-image-picker', () => ({ launchImageLibraryAsync: jest.fn() }))

test('a picked photo that the service could not read comes as a JPEG', async () => {
  const assets = [{ uri: 'file:///1.HEIC', fileSize: 9 }, { uri: 'file:///2.avif' }]
  jest.mocked(launchImageLibraryAsync).mockResolvedValue({ assets } as never)
  const toJpeg = jest.spyOn(photos, 'toJpeg').mockResolvedValueOnce('file:///copy.jpg')
  expect(await photos.pick({ limit: 2 })).toEqual([
    { uri: 'file:///1.HEIC', size: 9 },
    { uri: 'file:///copy.jpg', size: null },
  ])
  toJpeg.mockRestore()
})

test.each([
  ['saved', () => Promise.resolve({ uri: 'file:///photo.jpg' })],
  ['refused', () => Promise.reject(new Error('No space left'))],
])('a photo that was %s leaves nothing in memory', async (_, saveAsync) => {
  let held = 0
  const hold = (item: object): object => {
    held += 1
    return { ...item, release: () => (held -= 1) }
  }
  const render = async () => hold({ width: 4, height: 3, saveAsync })
  const edit = hold({ crop: () => edit, resize: () => edit, renderAsync: render })
  jest.mocked(ImageManipulator.manipulate).mockReturnValue(edit as never)
  await photos.toJpeg('file:///photo.heic', { quality: 0.8, resizeTo: { width: 2, height: 2 } }).catch(() => {})
  expect(held).toBe(0)
})

test('a photo keeps its picture and its way up, but not where it was taken', async () => {
  const { Blob } = jest.requireActual<typeof globalThis>('node:buffer')
  jest.spyOn(globalThis, 'Blob', 'get').mockReturnValue(Blob)
  const segment = (kind: number, ...bytes: number[]) => [0xff, kind, 0, bytes.length + 2, ...bytes]
  const text = (letters: string) => [...letters].map(letter => letter.charCodeAt(0))
  // In the byte order of most phones: two entries, the second of which leads to the place.
  const wayUp = [0x12, 0x01, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0]
  const place = [0x25, 0x88, 4, 0, 1, 0, 0, 0, 38, 0, 0, 0]
  const facts = [...text('Exif\0\0II'), 42, 0, 8, 0, 0, 0, 2, 0, ...wayUp, ...place, 0, 0, 0, 0, ...text('52.2297')]
  const tables = segment(0xdb, 7, 7)
  const picture = [...segment(0xda, 1), 0xff, 0xe1, 9, 0xff, 0xd9]
  const photo = new Blob([
    Uint8Array.from([0xff, 0xd8, ...segment(0xe1, ...facts), ...tables, ...segment(0xe1, ...text('GPS')), ...picture]),
  ])

  const clean = await withoutPlace(photo)
  const bytes = [...new Uint8Array(await clean.arrayBuffer())]
  expect(bytes.slice(-tables.length - picture.length)).toEqual([...tables, ...picture])
  expect(String.fromCharCode(...bytes)).not.toMatch(/52\.2297|GPS/)
  expect(bytes.slice(22, 34)).toEqual([0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, 6, 0, 0])
  // What was written can be read again, and another kind of picture stays as it is.
  expect([...new Uint8Array(await (await withoutPlace(clean)).arrayBuffer())]).toEqual(bytes)
  const drawing = new Blob(['PNG'])
  expect(await withoutPlace(drawing)).toBe(drawing)
})
