import { useMemo } from 'react'

import { findChanges, type OfferEditChange } from './changes'
import { useEditorState } from './editor'

/** What isn't saved yet. Key presses that change nothing of it draw nothing anew. */
export function useChanges(): readonly OfferEditChange[] {
  const names = useEditorState(({ form, saved }) => findChanges(form, saved).join())
  return useMemo(() => (names ? (names.split(',') as OfferEditChange[]) : []), [names])
}
