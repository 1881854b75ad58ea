import { getDocumentAsync } from 'expo-document-picker'

import { type Documents } from './types'

export type * from './types'

export const documents: Documents = {
  pick: async () => {
    const file = (await getDocumentAsync({ type: '*/*', copyToCacheDirectory: true, base64: false })).assets?.[0]
    return file ? { uri: file.uri, name: file.name, mimeType: file.mimeType ?? null, size: file.size ?? null } : null
  },
}
