import { createUnfinishedWork } from '../unfinishedWork'
import { type EditorState, unsavedChanges } from './editor'
import { removeFiles } from './pickPhotos'

export const unfinishedEditors = createUnfinishedWork<EditorState>({
  isUnsaved: state => unsavedChanges(state).length > 0,
  onEnd: removeFiles,
})
