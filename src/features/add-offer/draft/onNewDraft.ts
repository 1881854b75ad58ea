import { emptyDraft } from './draft'
import { useOfferStore } from './store'

/** Runs when the draft has been published or belongs to somebody else: what was under way for it is off. */
export const onNewDraft = (listener: () => void) =>
  useOfferStore.subscribe(({ draft }, before) => {
    if (draft === emptyDraft && before.draft !== emptyDraft) listener()
  })
