import { getDocumentAsync } from 'expo-document-picker'
import { Platform } from 'react-native'

import { type Documents } from './types'

export type * from './types'

// Android's picker would copy on the thread that draws: nothing moves until a cloud has handed the file over.
const copiesByItself = Platform.OS !== 'android'

/** The package's own types refer to themselves in a circle, and lose these now and then. */
type StoredFile = { uri: string; copy: (to: StoredFile) => Promise<void> }

async function copyHere(uri: string) {
  const { File, Paths } = await import('expo-file-system')
  const open = (...path: ConstructorParameters<typeof File>) => new File(...path) as unknown as StoredFile
  const copy = open(Paths.cache, `document-${Date.now()}`)
  await open(uri).copy(copy)
  return copy.uri
}

export const documents: Documents = {
  pick: async () => {
    const options = { type: '*/*', copyToCacheDirectory: copiesByItself, base64: false }
    const file = (await getDocumentAsync(options)).assets?.[0]
    if (!file) return null
    const uri = copiesByItself ? file.uri : await copyHere(file.uri)
    return { uri, name: file.name, mimeType: file.mimeType ?? null, size: file.size ?? null }
  },
}
