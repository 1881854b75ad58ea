import { chooseFiles } from '../chooseFiles'
import { type Documents } from './types'

export type * from './types'

export const documents: Documents = {
  pick: async () => {
    const [file] = await chooseFiles()
    return file ? { uri: URL.createObjectURL(file), name: file.name, mimeType: file.type, size: file.size } : null
  },
}
