/*
 * Tells `keepLeftWork` when an editor counts as unsaved and what cleans up afterwards.
 */
import { keepLeftWork } from '../leftWork'
import { type EditorState, unsavedChanges } from './editor'
import { removeFiles } from './pickPhotos'

export const leftEditors = keepLeftWork<EditorState>({
  isUnsaved: state => unsavedChanges(state).length > 0,
  onEnd: removeFiles,
})
