import { useMemo } from 'react'

import { type OfferEditChange } from './changes'
import { unsavedChanges, useEditorState } from './editor'

/** What isn't saved yet. Key presses that change nothing of it draw nothing anew. */
export function useChanges(): readonly OfferEditChange[] {
  const names = useEditorState(state => unsavedChanges(state).join())
  return useMemo(() => (names ? (names.split(',') as OfferEditChange[]) : []), [names])
}
