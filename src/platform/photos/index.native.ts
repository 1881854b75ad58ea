import { File } from 'expo-file-system'
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import {
  getMediaLibraryPermissionsAsync,
  type ImagePickerAsset,
  launchImageLibraryAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker'
import { Platform } from 'react-native'

import { centerCrop } from './centerCrop'
import { type Photos, type PickedPhoto } from './types'

export type * from './types'

/** Newer Android versions hide a photo's location (EXIF) from apps. On iOS, compressing the photo removes it. */
const ANDROID_10 = 29
const tellsPlace = Platform.OS === 'android' && Platform.Version < ANDROID_10

/** Formats that the service can read. Others, such as some images saved from web pages, are converted. */
const USUAL_KIND = /\.(jpe?g|png|webp|hei[cf])$/i

async function take({ uri, fileSize }: ImagePickerAsset): Promise<PickedPhoto> {
  if (USUAL_KIND.test(uri) && !tellsPlace) return { uri, size: fileSize ?? null }
  const copy = await photos.toJpeg(uri, { quality: 0.9 })
  void photos.remove(uri)
  return { uri: copy, size: null }
}

export const photos: Photos = {
  // iOS needs no permission for picked photos, and would terminate the app if the user changed that permission.
  ensureAccess: async () =>
    Platform.OS === 'ios' ||
    (await getMediaLibraryPermissionsAsync()).granted ||
    (await requestMediaLibraryPermissionsAsync()).granted,
  pick: async ({ limit = 1, isSquare = false } = {}) => {
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: ['images'],
      quality: 0.8,
      allowsMultipleSelection: limit > 1,
      selectionLimit: limit,
      orderedSelection: true,
      allowsEditing: isSquare,
      aspect: [1, 1],
    })
    const taken = []
    // One after the other: a copy needs the memory of a whole photo for a moment.
    for (const asset of assets ?? []) taken.push(await take(asset))
    return taken
  },
  getSize: async uri => {
    const file = new File(uri)
    return file.exists ? file.size : null
  },
  toJpeg: async (uri, { quality, resizeTo, maxSide = Infinity }) => {
    const edit = ImageManipulator.manipulate(uri)
    const held: { release: () => void }[] = [edit]
    const render = async () => {
      const photo = await edit.renderAsync()
      held.push(photo)
      return photo
    }
    try {
      let photo = await render()
      if (resizeTo) {
        edit.crop(centerCrop(photo, resizeTo)).resize(resizeTo)
        photo = await render()
      } else if (Math.max(photo.width, photo.height) > maxSide) {
        edit.resize(photo.width > photo.height ? { width: maxSide } : { height: maxSide })
        photo = await render()
      }
      return (await photo.saveAsync({ compress: quality, format: SaveFormat.JPEG })).uri
    } finally {
      // The garbage collector only sees small objects, and would keep the native photos behind them for long.
      held.forEach(picture => picture.release())
    }
  },
  remove: async uri => {
    try {
      new File(uri).delete()
    } catch {
      // The system clears temporary files by itself in the end.
    }
  },
}
