import { keepLeftWork } from '../leftWork'
import { findChanges } from './changes'
import { type EditorState } from './editor'
import { removeFiles } from './pickPhotos'

export const leftEditors = keepLeftWork<EditorState>({
  isUnsaved: ({ form, saved }) => findChanges(form, saved).length > 0,
  onEnd: removeFiles,
})
