import { useMemo } from 'react'

import { type OfferEditChange } from './changes'
import { unsavedChanges, useEditorState } from './editor'

/** The unsaved changes. Returns the same array until they change, which spares re-renders. */
export function useChanges(): readonly OfferEditChange[] {
  const names = useEditorState(state => unsavedChanges(state).join())
  return useMemo(() => (names ? (names.split(',') as OfferEditChange[]) : []), [names])
}
